/*
 * Drops the letters of a word one at a time down the middle of the board, over a row of sponges
 * that the player moves by dragging or with the arrow keys. startActivity() waits until a drop
 * reaches the row, asks selectedIndex() which sponge is under it, and lets SpongeWord decide
 * whether the letter fits. A hit fills the sponge and a miss costs a life, until the word is
 * complete or no life is left. The box in the row's MotionBounds limits how far the row moves, and
 * is set anew for each word.
 */
#include "game/activity/spelldrop/Spelldrop.h"

#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "game/systems/motion/BoundsCheckSystem.h"
#include "game/util/EmitterCreator.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "platform/display/Clip.h"
#include "platform/display/Key.h"
#include "platform/display/TextField.h"
#include "platform/particles/actions.h"
#include "platform/particles/initializers.h"

#include <algorithm>
#include <cmath>

namespace game {

Spelldrop::Spelldrop(Container* container, const std::string& lessonPrefix, const std::string& lessonSuffix)
    : Activity(kind, container, lessonPrefix, lessonSuffix) {
    imageScale = 0.6;
    files = {"bubble", "drop", "sponge"};
}

void Spelldrop::parse(const Xml& set) {
    lives_ = toInt(lessonNumber(set, "lives", 0));
    Activity::parse(set);
}

void Spelldrop::setupActivity() {
    fitBoard({boardWidth, 480});
    imageContainer = layer("imageContainer");
    clockText = field("clock.time");
    showScore();
    setUpBubbles();

    row_ = EntityUtils::createMovingEntity(this, layer("spongeContainer"));
    row_->add<Id>("spongeContainer");
    // This box only serves until createSponges() fits it to the first word.
    row_->add<MotionBounds>(Rectangle{0, 0, boardWidth, 480});
    addSystem<BoundsCheckSystem>();
    const Ref<Interaction> touch = InteractionCreator::addToEntity(clip("touch"));
    touch->down.add(this, &Spelldrop::grab);
    touch->up.add(this, &Spelldrop::letGo);
    touch->releaseOutside.add(this, &Spelldrop::letGo);
    content->input(InputKind::KeyDown).add(this, &Spelldrop::keyChanged);
    content->input(InputKind::KeyUp).add(this, &Spelldrop::keyChanged);
}

void Spelldrop::setUpBubbles() {
    using namespace particles;
    const Ref<Container> area = layer("bubbleContainer");
    const Rectangle box = area->localBounds().box();
    const auto bubbles = make<ParticleEmitter>();
    bubbles->counter = make<RandomCounter>(1, 2);
    bubbles->addInitializers(Image{EmitterCreator::externalImage(this, groupPrefix + "bubble.swf")},
                             Position{RectangleZone{box.left(), box.top(), box.right(), box.bottom()}},
                             Velocity{PointZone{{0, -100}}}, Lifetime{3, 5}, Scale{0.25, 1}, Alpha{0.5});
    bubbles->addActions(RandomDrift{10, 10}, Age{}, particles::Move{}, Accelerate{0, -10});
    EmitterCreator::create(this, area, bubbles);
}

Story Spelldrop::startActivity() {
    startClock();
    while (nextWord()) {
        word_ = SpongeWord(currentPicData()->text);
        createSponges();
        while (lives_ > 0 && !word_.isComplete()) {
            drop_ = createDropLetter();
            await(drop_.passes({.below = row_.y() - 25}));
            // The index is kept, because the row can still move during the pop, and the sponge
            // that is filled must be the one that was judged. Taking the letter out of `letter_`
            // makes currentLetter() return 0 from here until the next drop.
            const size_t index = selectedIndex();
            const bool caught = word_.land(std::exchange(letter_, 0), index);
            effect("pop");
            await(drop_.play("pop"));
            remove(drop_);
            if (caught) fillSponge(index);
            else --lives_;
            effect(caught ? "right" : "wrong");
            showScore();
        }
        field("nextLetterText")->setText("");
        if (lives_ > 0) sayWord(*currentPicData());
        else addPoints(-1); // The word in play was counted when it was drawn.
        await(wait(1));
        if (lives_ <= 0) endActivity();
    }
}

void Spelldrop::showScore() {
    field("scoreDisplay.score")->setText(std::to_string(arbitraryScore_));
    field("scoreDisplay.lives")->setText(std::to_string(lives_));
}

// --- The row

// Returns the x of the first sponge in the row, which centres the word.
double Spelldrop::startX() const {
    // A word of five letters starts at (640 - 4 * 50) / 2 = 220, and its last sponge is at 420.
    return (boardWidth - (static_cast<double>(word_.word().size()) - 1) * spongeWidth) / 2;
}

void Spelldrop::createSponges() {
    const Ref<Container> row = layer("spongeContainer");
    row->removeAll();
    sponges_.assign(word_.word().size(), nullptr);
    // A space gets no sponge and stays null, but it keeps its width in the row, so an index in the
    // word is also a place in the row.
    for (const size_t slot : word_.slots()) {
        sponges_[slot] = newArt("sponge");
        sponges_[slot]->gotoAndStop("empty");
        row->add(sponges_[slot])->setX(startX() + spongeWidth * static_cast<double>(slot));
    }
    // The row slides just far enough to bring its first or its last sponge under the letters.
    const double reach = std::max(0.0, boardWidth / 2 - startX());
    // For five letters the reach is 320 - 220 = 100: with the row at 100 the first sponge is at
    // 320, and with the row at -100 the last one is. An empty word would start at 345, and the
    // maximum above keeps its reach from becoming negative.
    row_->get<MotionBounds>()->box = Rectangle{-reach, 0, 2 * reach, 480};
}

size_t Spelldrop::selectedIndex() const {
    // Adding 0.5 before rounding down picks the nearest sponge. With five letters and the row at
    // 40, (320 - 220 - 40) / 50 + 0.5 is 1.7, so it is sponge 1, which is then at 310.
    const double index = std::floor((boardWidth / 2 - startX() - row_.x()) / spongeWidth + 0.5);
    // The lower limit is applied last, so that an empty word gives 0 and not -1, which an unsigned
    // index can't hold.
    return static_cast<size_t>(std::max(0.0, std::min(index, static_cast<double>(word_.word().size()) - 1)));
}

void Spelldrop::fillSponge(size_t index) {
    sponges_[index]->gotoAndStop("filled");
    fieldIn(*sponges_[index], "txt")->setText(word_.word().substr(index, 1));
    arbitraryScore_ += 2;
}

Thing Spelldrop::createDropLetter() {
    letter_ = word_.dropLetter();
    // dropLetter() has already moved on, so the preview is now the letter after the one that
    // falls.
    field("nextLetterText")->setText(std::string(1, word_.preview()));
    const Ref<Clip> art = newArt("drop");
    fieldIn(*art, "txt")->setText(std::string(1, letter_));
    art->setPosition({boardWidth / 2, -20});
    const Thing drop = EntityUtils::createMovingTimelineEntity(this, art, layer("drops"));
    drop->add<Id>("drop");
    drop->get<Motion>()->velocity.y = fallSpeed;
    return drop;
}

// --- Input

void Spelldrop::grab() {
    // A drag that is still running ends first, or two stories would move the row at once.
    letGo();
    drag_ = dragRow();
}

Story Spelldrop::dragRow() {
    // Keeping the distance to the pointer stops the row from jumping when it is grabbed: with the
    // row at 30 and the pointer at 300 it is -270, so a pointer at 320 puts the row at 50.
    const double offset = row_.x() - content->pointer().x;
    while (!isOver()) {
        // The box is read again in each frame, because a new word can change it in the middle of a
        // drag.
        const Rectangle box = *row_->get<MotionBounds>()->box;
        row_.put({std::clamp(content->pointer().x + offset, box.left(), box.right()), notGiven});
        await(Done::nextFrame());
    }
}

void Spelldrop::keyChanged(const InputEvent& event) {
    const bool isDown = event.kind == InputKind::KeyDown;
    if (event.key == Key::Down && drop_) drop_->get<Motion>()->velocity.y = isDown ? 2 * fallSpeed : fallSpeed;
    if (event.key != Key::Left && event.key != Key::Right) return;
    const double velocity = event.key == Key::Left ? -rowSpeed : rowSpeed;
    // The velocity tells which arrow was pressed last. If Right is pressed while Left is held, it
    // is 200, and letting go of Left, which stands for -200, leaves it alone.
    double& current = row_->get<Motion>()->velocity.x;
    if (isDown) current = velocity;
    else if (current == velocity) current = 0; // The other arrow may have been pressed in the meantime.
}

} // namespace game
