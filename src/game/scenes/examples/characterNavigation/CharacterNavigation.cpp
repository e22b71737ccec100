/*
 * Lets an npc walk to a fixed point or along eight marked points, each walk started by a button.
 * loaded gives the npc the movement states it needs and replaces the answer to reaching it with a
 * short dialog. Both walks are stories, so the lines after an await run only when the walk has
 * ended.
 */
#include "game/scenes/examples/characterNavigation/CharacterNavigation.h"

#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/dialog/Dialog.h"
#include "game/fsm/FSMStateCreator.h"
#include "game/fsm/states/ClimbState.h"
#include "game/fsm/states/FallState.h"
#include "game/fsm/states/LandState.h"
#include "game/fsm/states/RunState.h"
#include "game/fsm/states/SkidState.h"
#include "game/fsm/states/StandState.h"
#include "game/fsm/states/TouchJumpState.h"
#include "game/fsm/states/WalkState.h"
#include "game/group/CharacterGroup.h"
#include "game/systems/motion/NavigationSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

namespace game::examples {

void CharacterNavigation::loaded() {
    ExampleScene::loaded();
    EntityUtils::onPress(clip("navButton"), {this, &CharacterNavigation::walkToPoint}, false);
    EntityUtils::onPress(clip("navLoopButton"), {this, &CharacterNavigation::walkAlongPath}, false);

    const Ref<Entity> npc = character("npc");
    const auto states = FSMStateCreator::stateSet<ClimbState, FallState, TouchJumpState, LandState, RunState, SkidState,
                                                  StandState, WalkState>();
    CharacterGroup::of(*this)->addFSM(*npc, {.states = states});
    // A sleeping npc would stop partway, so it is kept awake for the walks.
    EntityUtils::turnOffSleep(npc);
    // Clears the listeners already on the signal, so that reaching the npc leads to warn alone.
    npc->get<SceneInteraction>()->reached.removeAll();
    npc->get<SceneInteraction>()->reached.add(this, &CharacterNavigation::warn);
    getSystem<NavigationSystem>()->setDebug(true);
}

void CharacterNavigation::warn() {
    character("npc")->get<Dialog>()->say("Mind your step along the way,");
    player()->get<Dialog>()->say("or you will trip and spoil your day.");
}

Story CharacterNavigation::walkToPoint() {
    const Character npc = character("npc");
    await(npc.walkTo({784, 740}, {.dropThrough = true}));
    npc->get<Dialog>()->say("I made it!");
}

Story CharacterNavigation::walkAlongPath() {
    std::vector<Point> path;
    for (int number = 1; number <= 8; ++number) {
        // The clip's name gives both the label and the point: for number 3, nav3 is labelled "3"
        // and its position becomes the third stop. The path therefore follows the clips wherever
        // they are placed in the art.
        const std::string name = "nav" + std::to_string(number);
        setText(name + ".label", std::to_string(number));
        path.push_back({art(name)->x(), art(name)->y()});
    }
    const Character npc = character("npc");
    const Ref<CharacterMotionControl> limits = npc->get<CharacterMotionControl>();
    // The ground and air limits are set together, so that the npc has the same top speed sideways
    // when it jumps between points.
    limits->maxVelocityX = limits->maxAirVelocityX = 400;
    await(npc.walkPath(path, {.face = Facing::Left, .minTargetDelta = Point{30, 50}}));
    lookAt(player());
}

} // namespace game::examples
