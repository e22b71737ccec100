/*
 * Shows half a photo in each of up to eight turns, and waits until the player taps the portrait of
 * the person missing from it. build() works out the turn from the stored steps, hangs the
 * portraits of those still to be found in random order and starts play(). That loop leaves the
 * judging of taps to findMissingPerson(), which lets askFor() talk while it waits. turn_ links the
 * parts: it picks the frames of both halves, the speaker and the right portrait.
 */
#include "game/scenes/family/mall/Photosort.h"

#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "game/components/timeline/Timeline.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/util/InteractionCreator.h"
#include "game/util/ToolTipCreator.h"
#include "game/util/randomOrder.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game::family {

namespace {
constexpr char mendedPhoto[] = "mended_photo";
constexpr double photoAwayAngle = 45;
constexpr Point speakerPlace{380, 160}; // Above the person in the photo.
constexpr int shrinkFrame = 7;          // Where the second part of a portrait's hover animation begins.
} // namespace

Photosort::Photosort() : RoredorPopup("scenes/family/shared/popups/photosort/photosort") {
    // They can share one place, because speaker() picks the one whose number is turn_.
    for (int number = 1; number <= photoCount; ++number) addSpeaker({"char" + std::to_string(number), speakerPlace});
}

void Photosort::build() {
    photo_ = clip("photo");
    photo_.setRotation(photoAwayAngle);
    leftHalf_ = nestedClip(photo_, "characterLeft");
    rightHalf_ = nestedClip(photo_, "characterRight");
    // With three steps stored, play goes on at turn 4, and setUpPortrait() takes down whoever
    // shows persons 1 to 3.
    turn_ = stepsDone(*this, mendedPhoto) + 1;
    // The number is a place on the wall, and the person is who hangs there. The shuffle keeps a
    // portrait's place from giving away its turn.
    for (int number = 1; const int person : randomOrder(1, photoCount)) setUpPortrait(number++, person);
    play();
}

// The speakers have the portraits' names as their ids, so a portrait's id is its number alone.
void Photosort::setUpPortrait(int number, int person) {
    const std::string id = std::to_string(number);
    const Ref<Clip> art = content->child<Clip>("char" + id);
    if (!art) return warning("no portrait {} in the art of Photosort", id);
    if (person < turn_) return art->removeFromParent(); // Whoever hung there has been found.
    // Taps and hovering then count for the portrait as a whole, not for a clip inside it.
    art->setPointerChildren(false);
    const Thing portrait = addArt(art);
    portrait->add<Id>(id);
    const Thing hover = nestedClip(portrait, "hover");
    nestedClip(portrait, "hover.picture").stop(person);

    const Ref<Interaction> interaction = InteractionCreator::addToEntity(portrait);
    interaction->over.add({this, &Photosort::grow, portrait, hover});
    interaction->out.add({this, &Photosort::shrink, hover});
    ToolTipCreator::addUIRollover(portrait);
    // Both lists must grow and shrink together, because the index of a tapped portrait is also
    // used to look up its person.
    portraits_.push_back(portrait);
    people_.push_back(person);
}

// --- the turns

Story Photosort::play() {
    button("again", &Photosort::askAgain);
    for (; turn_ <= photoCount; ++turn_) {
        leftHalf_.stop(turn_);
        rightHalf_.stop(0);
        // Not awaited, so the player can answer while the photo is still turning upright.
        photo_.move(2, {.rotation = 0});
        await(findMissingPerson());
        // The assignment is intended. In turns 1 to 7 it yields false and a step is stored; in
        // turn 8 it sets complete, and won finishes instead.
        if ((complete = turn_ == photoCount)) won.finish();
        else store(mendedPhoto + std::to_string(turn_));

        rightHalf_.stop(turn_);
        sound("effects/camera_01.mp3");
        await(speaker().say(CORRECT)); // Meanwhile the whole photo can be looked at.
        // Awaited, because the next round changes the frames of both halves, which should happen
        // when the photo has turned away.
        await(photo_.move(2, {.rotation = photoAwayAngle, .ease = Ease::QuadIn}));
    }
    close();
}

// A tap cuts short whatever is being said.
Story Photosort::findMissingPerson() {
    hush();
    asking_ = askFor("");
    while (true) {
        const Race choice = anyTapped(portraits_);
        await(choice);
        // Cancelled before the hush, so that a comment cut short cannot lead askFor() on to its
        // question.
        asking_.cancel();
        hush();
        if (people_[choice.winner()] == turn_) {
            // The portrait leaves the scene and both lists at the same index. Otherwise the next
            // race would pair portraits with the wrong people.
            remove(portraits_[choice.winner()]);
            portraits_.erase(portraits_.begin() + choice.winner());
            people_.erase(people_.begin() + choice.winner());
            co_return;
        }
        asking_ = askFor(WRONG);
    }
}

// An empty comment skips straight to the question, as at the start of a turn. After a wrong tap
// the comment comes first.
Story Photosort::askFor(std::string comment) {
    if (!comment.empty()) await(speaker().say(comment));
    await(ask(speaker()));
}

void Photosort::askAgain() {
    // Pressing the button repeatedly does not pile up questions.
    if (!speaker().isSpeaking()) ask(speaker());
}

// --- hovering

void Photosort::grow(const Thing& portrait, const Thing& hover) {
    // The growing picture would otherwise be covered by its neighbours.
    portrait.toFront();
    if (hover) hover->get<Timeline>()->gotoAndPlay(0);
}

void Photosort::shrink(const Thing& hover) {
    if (!hover) return;
    Timeline& timeline = *hover->get<Timeline>();
    // Leaving at frame 3 jumps to frame 7, where the second part begins. At frame 9 that part is
    // already running, and a jump would restart it.
    if (timeline.currentIndex < shrinkFrame) timeline.gotoAndPlay(shrinkFrame);
    else timeline.play();
}

} // namespace game::family
