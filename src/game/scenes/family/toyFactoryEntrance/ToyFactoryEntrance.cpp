/*
 * Runs a sorting game in which the player judges a sentence about each of four toys as true or
 * false, and wins amber's appearance. Until FOUND_AMBER is stored, loaded sets up the machine,
 * whose dialog events start playGame. That calls judgeToy for each toy and learns of errors
 * through the shared mistakes_. SORTED_TOYS is stored before the reveal, so a scene loaded in
 * between goes on with revealAmberLate. Afterwards the machine is taken out of use and the
 * painter's hands are colored.
 */
#include "game/scenes/family/toyFactoryEntrance/ToyFactoryEntrance.h"

#include "engine/ShellApi.h"
#include "game/components/skin/ColorSet.h"
#include "game/components/timeline/Timeline.h"
#include "game/components/ui/Button.h"
#include "game/scene/asking.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"
#include "game/util/hearing.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game::family {

namespace {
constexpr int machineToys = 4;
constexpr Color redPaint = 0xFF0000, bluePaint = 0x0000FF;
} // namespace

void ToyFactoryEntrance::loaded() {
    FamilyScene::loaded();
    setupAnimalCard("harry", HARRY_THE_HIPPO);
    on("change_hands", &ToyFactoryEntrance::changeHands);
    if (!stored(FOUND_AMBER)) {
        setUpMachine();
        if (stored(SORTED_TOYS)) revealAmberLate();
        return;
    }

    remove(clip("toy"));
    remove(clip("toyMask"));
    remove(clip("again"));
    clip("leftBtn").stop("disabled");
    clip("rightBtn").stop("disabled");
    // The color itself is not stored, so it is derived from whether the player has gained the
    // paint.
    paintHands(stored("gotItem_colour_change_paint") ? bluePaint : redPaint);
}

// --- the sorting machine

void ToyFactoryEntrance::readSentences() {
    // The element names become the keys, and judgeToy looks them up as frame labels of the toy
    // clip. A sentence counts as true only if its attribute is exactly "true".
    for (const Xml& toy : getData("toy_characters.xml").children())
        for (const Xml& sentence : toy.children())
            sentences_[std::string(toy.name())].push_back(
                {std::string(sentence.attribute("url")), sentence.attribute("true") == "true"});
}

void ToyFactoryEntrance::setUpMachine() {
    readSentences();
    toy_ = clip("toy");
    maskWith(toy_, clip("toyMask"));
    trueArrow_ = button("leftBtn");
    falseArrow_ = button("rightBtn");
    again_ = button("again");
    for (const Thing& arrow : {trueArrow_, falseArrow_}) keepInSight(arrow);
    enableButtons(false);
    on("explain_toy_game", &ToyFactoryEntrance::lightArrows);
    on("play_toy_game", &ToyFactoryEntrance::playGame);
}

void ToyFactoryEntrance::enableButtons(bool enable) {
    for (const Thing& button : {trueArrow_, falseArrow_, again_}) {
        setTappable(button, enable);
        if (button) button->get<Button>()->setDisabled(!enable);
    }
    // The arrows remain in view while disabled, but this button disappears.
    again_.show(enable);
}

// Paloma speaks of their colors before they can be pressed.
void ToyFactoryEntrance::lightArrows() {
    // Unlike enableButtons, this leaves setTappable alone.
    for (const Thing& arrow : {trueArrow_, falseArrow_})
        if (arrow) arrow->get<Button>()->setDisabled(false);
}

Story ToyFactoryEntrance::playGame() {
    constexpr int fatalMistake = 3;
    // The event's handler is still registered after a win in the same visit, so a repeated event
    // must stop here.
    if (stored(FOUND_AMBER)) co_return;
    // Undoes lightArrows, since no sentence has been spoken yet.
    enableButtons(false);
    const Character paloma = character("paloma_blanca");
    setTappable(paloma, false);
    ScopedLock view = lockCamera(Point{2675, 745});
    await(player().walkTo({2430, 895}, {.face = Facing::Right}));
    ScopedLock locked = lockAvatar();

    mistakes_ = 0;
    // Two mistakes in four toys still win. The third ends the loop at once, whichever toy it falls
    // on.
    for (int toy = 0; toy < machineToys && mistakes_ < fatalMistake; ++toy) {
        const int mistakesBefore = mistakes_;
        await(judgeToy(toy));
        // The last toy gets no comment of its own, because "complete" or "failed" follows
        // directly.
        if (toy + 1 < machineToys && mistakes_ < fatalMistake)
            await(paloma.say(mistakes_ == mistakesBefore ? "right" : "wrong"));
    }
    if (mistakes_ < fatalMistake) {
        store(SORTED_TOYS);
        await(revealAmber());
    } else {
        await(paloma.say("failed"));
    }
    locked.release();
    view.release();
    setTappable(paloma);
    if (stored(FOUND_AMBER)) approach(paloma); // From the machine, her line would be off screen.
}

Story ToyFactoryEntrance::judgeToy(int index) {
    toy_.stop(index);
    toy_.put({2670, 492});
    await(toy_.move(1, {.y = 741}));

    // Finds the toy whose label stands at this frame. If there is none, the toy is passed over
    // without counting as a mistake.
    const auto sentences = std::ranges::find_if(sentences_, [&](const auto& entry) {
        return toy_ && toy_->get<Timeline>()->getLabelIndex(entry.first) == index;
    });
    if (sentences == sentences_.end()) {
        warning("no sentences for toy {} in toy_characters.xml", index);
        co_return;
    }
    const ToyCharacter sentence = oneOf(sentences->second);
    // The values are the positions of the buttons in the list given to anyTapped, so both orders
    // must change together.
    enum { Yes, No, Again };
    int choice = Again;
    while (choice == Again) {
        await(sayAboutToy(sentence));
        enableButtons(true);
        const Race pressed = anyTapped({trueArrow_, falseArrow_, again_});
        await(pressed);
        enableButtons(false);
        hush();
        choice = pressed.winner();
    }

    const bool answer = choice == Yes;
    // Both moves are measured from the starting x. At 2670, a toy 60 wide goes to 2570 for Yes and
    // 2770 for No, and after a wrong answer it crosses to the opposite side.
    const double x = toy_.x(), out = (toy_.width() + 40) * (answer ? -1 : 1);
    await(toy_.move(1, {.x = x + out}));
    sound(answer == sentence.right ? "effects/points_ping_02d.mp3" : "effects/buzzer_02.mp3");
    if (answer == sentence.right) co_return;
    ++mistakes_;
    await(toy_.move(1, {.x = x - out}));
}

// The player listens. After a mistake, or without sound, he can read along: Paloma has a line named like the recording.
Done ToyFactoryEntrance::sayAboutToy(const ToyCharacter& sentence) {
    if (mistakes_ == 0 && canHear(*shellApi)) return speak(sentence.audioUrl);
    // From "toys/robot_1.mp3" this takes "robot_1.mp3", and the next line makes it "robot_1".
    // Without a slash, npos + 1 wraps to 0 and the whole name is kept.
    const std::string file = sentence.audioUrl.substr(sentence.audioUrl.rfind('/') + 1);
    return ask(character("paloma_blanca"), file.substr(0, file.rfind('.')));
}

Story ToyFactoryEntrance::revealAmber() {
    const auto blocked = blockInput();
    await(character("paloma_blanca").say("complete"));
    announce("show_amber");
    await(lookForKid("amber",
                     {.runTo = clip("endLoc"), .line = "done", .jumpFrom = Place{2675, 895}, .unlockControls = false}));
    paintHands(redPaint);
}

// For a player who has quit before she came out.
Story ToyFactoryEntrance::revealAmberLate() {
    await(revealAmber());
    approach(character("paloma_blanca"));
}

// --- the painter

void ToyFactoryEntrance::paintHands(Color color) {
    const Character painter = character("color_change");
    for (const char* arm : {"arm1", "arm2"}) CharUtils::setPartColor(painter, arm, color);
    for (const char* hand : {"hand1", "hand2"}) {
        const Ref<Entity> part = CharUtils::getPart(painter, hand);
        // Each lookup passes null on, so a missing hand, color set or skin aspect merely skips the
        // removal.
        const Ref<ColorSet> colors = part ? part->get<ColorSet>() : nullptr;
        const Ref<ColorAspectData> skin = colors ? colors->getColorAspect(SkinUtils::SKIN_COLOR) : nullptr;
        if (skin) skin->remove(); // It would follow the color of the face.
        // The old aspect must be gone before this sets the hand's own skin color.
        CharUtils::setPartColor(painter, hand, color, SkinUtils::SKIN_COLOR);
    }
}

// Changes only the picture. On a later visit, loaded picks blue from the stored paint event.
Story ToyFactoryEntrance::changeHands() {
    await(wait(2));
    paintHands(bluePaint);
}

} // namespace game::family
