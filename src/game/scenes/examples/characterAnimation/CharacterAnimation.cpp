/*
 * Gives each button one animation technique to show on a character. Some methods act at once,
 * while useLabel and squash are stories that wait for a label or for the end of a movement. The
 * white head's timeline is shared by the Playing and Reverse buttons, and the black head's by the
 * last three buttons. Three lights report a reached label, playing and reverse.
 */
#include "game/scenes/examples/characterAnimation/CharacterAnimation.h"

#include "game/components/animation/AnimationControl.h"
#include "game/components/animation/RigAnimation.h"
#include "game/components/motion/StretchSquash.h"
#include "game/components/timeline/Timeline.h"
#include "game/group/character/AnimationSlotCreator.h"
#include "game/util/CharUtils.h"
#include "game/util/MotionUtils.h"

namespace game::examples {

namespace {
constexpr char LABEL_LIGHT[] = "lightGreen1", PLAYING_LIGHT[] = "lightGreen2", REVERSE_LIGHT[] = "lightGreen3";
}

void CharacterAnimation::loaded() {
    button("btn1", "Set Animation", &CharacterAnimation::celebrate);
    button("btn2", "Viewing Labels", &CharacterAnimation::showLabels);
    button("btn3", "Using Labels", &CharacterAnimation::useLabel);
    button("btn4", "Layer Animation", &CharacterAnimation::toggleDance);
    button("btn5", "Stretch Squash", &CharacterAnimation::squash);
    button("btn6", "Playing", &CharacterAnimation::togglePlaying);
    button("btn7", "Reverse", &CharacterAnimation::toggleReverse);
    button("btn8", "Set & GoTo", &CharacterAnimation::sitInLoop);
    button("btn9", "Set & Stop", &CharacterAnimation::hammerAndStop);
    button("btn10", "Play", &CharacterAnimation::playOn);
    setLight(LABEL_LIGHT, false);
    setLight(PLAYING_LIGHT, true);
    setLight(REVERSE_LIGHT, false);
    // The white head needs a running animation from the start, as its two buttons only change the
    // timeline it already has. The lights set above match that start: playing and not reversed.
    CharUtils::setAnim(character("whiteHead"), Anim::Hammer);
    ExampleScene::loaded();
}

Ref<Timeline> CharacterAnimation::timelineOf(std::string_view id) const {
    return CharUtils::getTimeline(character(id));
}

void CharacterAnimation::celebrate() {
    CharUtils::setAnim(character("redHead"), Anim::Celebrate);
    CharUtils::setAnim(player(), Anim::Celebrate);
}

// --- Labels

void CharacterAnimation::showLabels() {
    setLight(LABEL_LIGHT, false);
    CharUtils::setAnim(character("orangeHead"), Anim::Crowbar);
    timelineOf("orangeHead")->labelReached.add(this, &CharacterAnimation::labelReached);
}

void CharacterAnimation::labelReached(const std::string& label) {
    setText("textBox.tf", label);
    // The listener removes itself at the ending label, so that later labels no longer reach the
    // text box.
    if (label == Timeline::ENDING)
        timelineOf("orangeHead")->labelReached.remove(this, &CharacterAnimation::labelReached);
}

Story CharacterAnimation::useLabel() {
    const Character worker = character("greenHead");
    // The light goes out first, so that a second press shows the moment of the label anew.
    setLight(LABEL_LIGHT, false);
    worker.animate(Anim::Crowbar);
    await(worker.reaches("trigger"));
    setLight(LABEL_LIGHT, true);
}

// --- Layers and squashing

void CharacterAnimation::toggleDance() {
    const Ref<Entity> dancer = character("blueHead");
    const Ref<AnimationControl> slots = dancer->get<AnimationControl>();
    // The second slot is created on the first press and reused afterwards. It must exist before
    // getAnimAt(1) asks for it, as slots count from 0.
    if (slots->numSlots() < 2) AnimationSlotCreator::create(dancer);
    const Ref<RigAnimation> dance = slots->getAnimAt(1);

    dancing_ = !dancing_;
    // The flag has just been flipped, so the first press clears manualEnd and goes on to start the
    // dance, and the second sets it and returns.
    dance->manualEnd = !dancing_;
    if (!dancing_) return;
    CharUtils::setAnim(dancer, Anim::Run);
    dance->setNext(Anim::Disco);
    // Limits Disco to these parts, so that it is layered over Run instead of replacing it.
    dance->partsApplied = {"hand1", "hand2", "arm1", "arm2", "body", "neck", "leg2", "leg1"};
}

Story CharacterAnimation::squash() {
    const Ref<StretchSquash> morph = MotionUtils::addStretchSquash(character("purpleHead"), this);
    // A press during a running squash is ignored, which keeps its settings from changing halfway.
    if (morph->active()) co_return;
    morph->inverseRate = 0.5;
    morph->scalePercent = 0.2;
    morph->duration = 1;
    morph->transition = Ease::BounceOut;
    morph->squash();
    await(morph->complete);
    // The shape is restored only after the squash has completed, or the two movements would
    // overlap.
    morph->original();
}

// --- Timelines

void CharacterAnimation::togglePlaying() {
    const Ref<Timeline> timeline = timelineOf("whiteHead");
    timeline->setPlaying(!timeline->playing());
    setLight(PLAYING_LIGHT, timeline->playing());
}

void CharacterAnimation::toggleReverse() {
    const Ref<Timeline> timeline = timelineOf("whiteHead");
    timeline->reverse = !timeline->reverse;
    setLight(REVERSE_LIGHT, timeline->reverse);
}

void CharacterAnimation::sitInLoop() {
    CharUtils::setAnim(character("blackHead"), Anim::Sit);
    timelineOf("blackHead")->gotoAndPlay("loop");
}

void CharacterAnimation::hammerAndStop() {
    CharUtils::setAnim(character("blackHead"), Anim::Hammer);
    // Stopping follows setAnim, so that it is Hammer that is held. playOn sets the same timeline
    // going again.
    timelineOf("blackHead")->stop();
}

void CharacterAnimation::playOn() { timelineOf("blackHead")->play(); }

} // namespace game::examples
