/*
 * Plays the opening film and then goes on to `Zero`; once the film is stored as played, `load`
 * goes there directly. `setUpCharacters` places the player, Bob and the princess inside clips of
 * the film. From then on the labels of its timeline tell Bob and the player which animation to
 * play.
 */
#include "game/scenes/tropical/intro/Intro.h"

#include "game/abilities/AddBalloon.h"
#include "game/abilities/characterAbilities.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/FollowClipInTimeline.h"
#include "game/dialog/Dialog.h"
#include "game/scene/staging.h"
#include "game/scenes/tropical/zero/Zero.h"
#include "game/systems/motion/FollowClipInTimelineSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/SceneUtil.h"

namespace game::tropical {

Intro::Intro() {
    configData("scenes/tropical/intro/", TropicalNames::PLAYED_INTRO);
    CUT_SCENE_RESOLUTION = {640, 480};
}

void Intro::init(Container* parentContainer) {
    SceneUtil::removeIslandParts(this);
    CutScene::init(parentContainer);
}

void Intro::load() {
    if (stored(TropicalNames::PLAYED_INTRO)) goTo<Zero>();
    else CutScene::load();
}

void Intro::setUpCharacters() {
    constexpr Point asPlaced{notGiven, notGiven}, feet{50, 100};
    placeInside(player(), sceneEntity, "player", asPlaced);
    player()->add<CharacterMotionControl>(); // Without it, the player would climb on for ever.
    player().animate(Anim::Sit);
    CharUtils::removeSpecialAbilityByClass(player(), classOf<AddBalloon>, true);

    bob_ = character("bob");
    placeInside(bob_, sceneEntity, "a1", asPlaced);
    // The component only says which clip Bob follows, and with what offset; the system added next
    // does the following.
    bob_->add<FollowClipInTimeline>(screen->child<Clip>("a1.bob"), feet);
    addSystem<FollowClipInTimelineSystem>();
    bob_->get<Dialog>()->dialogPositionPercents = {0, 1.5};
    placeInside(character("princessEmily"), sceneEntity, "balloon.char", asPlaced);
    // Comes last, because the labels need `bob_` and the others in their places.
    start();
}

// Three labels must match exactly, while "jump", "land" and "run" may be any part of one: "jump2"
// makes Bob jump, too.
void Intro::onLabelReached(const std::string& label) {
    const auto says = [&](std::string_view part) { return label.find(part) != label.npos; };
    if (label == "laugh") {
        bob_.animate(Anim::Laugh);
        bob_.say("laugh");
    }
    if (label == "controlWeather") bob_.animate(Anim::Throw);
    if (says("jump")) bob_.animate(Anim::Jump);
    if (says("land")) bob_.animate(Anim::Land);
    if (says("run")) bob_.animate(Anim::Run);
    if (label == "climb") player().animate(Anim::Climb);
}

void Intro::end() {
    CutScene::end();
    goTo<Zero>();
}

} // namespace game::tropical
