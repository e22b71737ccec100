/*
 * Runs each character of a shared scene frame by frame, in a fixed order. For the own user, the
 * avatar's movement goes out to the room once the interval has passed. Then the newest waiting
 * entry, if there is one, sets velocity, target and last_server_spatial; without one, the current
 * walk runs out. Correction comes after that, because it reads the reported position and
 * moveToTarget that the entry has just set. The waiting actions are played last.
 */
#include "game/multiplayer/SFScenePlayerSystem.h"

#include "game/fsm/states/CharacterState.h"
#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/protocol.h"
#include "game/util/CharUtils.h"
#include "vessa/SystemPriorities.h"

#include <cmath>

namespace game {

namespace {

void applyMovement(SFScenePlayerNode& node, const AvatarMovement& movement) {
    SFScenePlayer& player = *node.sfScenePlayer;
    // Only the first entry puts a remote character in place; later differences are left to
    // correctPosition. The test must come before the next line, which fills last_server_spatial.
    if (!player.last_server_spatial && !player.user->isMe) node.spatial->setPosition(movement.position);
    player.last_server_spatial = movement.position;
    node.motion->velocity = movement.velocity;
    node.motion->acceleration = movement.acceleration;
    node.motionControl->moveToTarget = movement.moveToTarget;
    if (movement.moveToTarget) node.motionTarget->setTarget(movement.target);
    player.moveTime_RECIEVE = movement.moveToTarget ? movement.moveTime : 0;
    if (!player.spatial_debug) return;
    Motion& marker = *player.spatial_debug->get<Motion>();
    marker.x = movement.position.x;
    marker.y = movement.position.y;
    marker.velocity = movement.velocity;
    marker.acceleration = movement.acceleration;
}

void followEntry(SFScenePlayerNode& node, double time) {
    SFScenePlayer& player = *node.sfScenePlayer;
    // Emptying the slot makes an entry count once. One without readable movement leaves walk and
    // remaining time as they are for this frame.
    if (const std::optional<KeyedObject> entry = std::exchange(player.state_obj, std::nullopt)) {
        if (const auto movement = readMovement(*entry)) applyMovement(node, *movement);
        return;
    }
    // With 0.25 seconds left and frames of 0.1, the character walks on for two frames and stops in
    // the third, at -0.05. This also ends a walk that correctPosition began, which then decides
    // anew in the same frame.
    if (player.moveTime_RECIEVE > 0) player.moveTime_RECIEVE -= time;
    node.motionControl->moveToTarget = player.moveTime_RECIEVE > 0;
}

// A climber ignores a target that is only a little above or below, so it is given one that is farther off.
Point aimFor(const SFScenePlayerNode& node, Point goal) {
    const double drop = goal.y - node.spatial->y;
    if (node.charMovement->state() != CharacterMovement::CLIMB ||
        std::abs(drop) < SFScenePlayerSystem::SPATIAL_MINOR_THRESH / 2)
        return goal;
    // The sign of the drop keeps the direction: at y 200 with a goal of 230 and a dead zone of 40,
    // the climber aims for 270.
    return goal + Point{0, std::copysign(node.charMotionControl->inputDeadzoneY(), drop)};
}

void correctPosition(SFScenePlayerNode& node, Point reported) {
    const double distance = (reported - node.spatial->position()).length();
    // At a distance of 150 the character is moved at once, at 50 it walks, and at 10 or less it
    // stays. One that already has a target is left to reach it.
    if (distance > SFScenePlayerSystem::SPATIAL_ERROR_THRESH) {
        node.motion->x = reported.x;
        node.motion->y = reported.y;
    } else if (distance > SFScenePlayerSystem::SPATIAL_MINOR_THRESH && !node.motionControl->moveToTarget) {
        node.motionControl->moveToTarget = true;
        node.motionTarget->setTarget(aimFor(node, reported));
    }
}

} // namespace

SFScenePlayerSystem::SFScenePlayerSystem(SFSceneGroup& sceneGroup)
    : ListIteratingSystem(SystemPriorities::postUpdate), sceneGroup_(&sceneGroup) {}

void SFScenePlayerSystem::updateNode(SFScenePlayerNode& node, double time) {
    const Ref<Entity> avatar = shellApi->player;
    if (!sceneGroup_ || sceneGroup_->removalPending) return;
    SFScenePlayer& player = *node.sfScenePlayer;
    if (avatar && avatar->has<FSMControl>()) {
        // This runs once per character in the list, so with four of them 0.1 seconds of walking
        // count as about 0.4.
        if (avatar->get<MotionControl>()->moveToTarget) moveTime_ += time;
        if (player.user->isMe && !TEST_TIMEOUT) report(player, avatar, time);
    }
    followEntry(node, time);
    if (player.last_server_spatial && (!player.user->isMe || SFSceneGroup::DEBUG))
        correctPosition(node, *player.last_server_spatial);
    for (const KeyedObject& action : std::exchange(player.action_objs, {})) applyAction(node, action);
}

void SFScenePlayerSystem::report(SFScenePlayer& own, const Ref<Entity>& avatar, double time) {
    sinceReport_ += time;
    // Time beyond the interval is not carried over: frames of 0.03 seconds give an update at every
    // fourth one, 0.12 apart.
    if (sinceReport_ < TRANSMIT_RATE) return;
    sceneGroup_->sendUpdate(playerUpdate(*avatar, moveTime_, own));
    sinceReport_ = moveTime_ = 0;

    // This is tested only after an update. Removing the icon clears the field, so one icon leads
    // to one cancel action.
    if (!own.icon || CharUtils::getStateType(avatar) == CharacterState::STAND) return;
    removeIcon(own);
    sceneGroup_->sendAction(KeyedObject().putText(protocol::KEY_ACTION_TYPE, protocol::TYPE_PLAYER_CANCEL));
}

} // namespace game
