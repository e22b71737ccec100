/*
 * Points an entity along its velocity and keeps its art from hanging upside down. keepUpright runs
 * first and even while paused, so it works from the rotation that the last update or a tween left
 * behind; faceTravel then sets the new one, and the limit is applied last.
 */
#include "game/systems/motion/RotateToVelocitySystem.h"

#include "engine/util/GeomUtils.h"
#include "engine/util/TweenUtils.h"
#include "engine/util/entityLookup.h"

namespace game {

namespace {

// With an originY of 0.5, a rotation of 120 gives a scaleY of -0.5. An originY of 0 or NaN leaves
// the scale alone.
void keepUpright(RotateToVelocityNode& node) {
    const RotateToVelocity& rotate = *node.rotate;
    if (rotate.mirrorHorizontal && std::abs(rotate.originY) > 0)
        node.spatial->scaleY = std::abs(node.spatial->rotation) > 90 ? -rotate.originY : rotate.originY;
}

void faceTravel(RotateToVelocityNode& node) {
    const RotateToVelocity& rotate = *node.rotate;
    const Point velocity = node.motion->velocity;
    // At rest the entity turns to the offset and does not keep its last heading.
    const double heading = velocity == Point{} ? 0 : GeomUtils::radianToDegree(std::atan2(velocity.y, velocity.x));
    const double angle = std::remainder(heading + rotate.offset, 360);
    if (!std::isfinite(angle)) return;
    const Ref<Group> group = rotate.rotateEase > 0 ? getOwningGroup(node.entity) : nullptr;
    if (group) TweenUtils::globalTo(group, node.spatial, rotate.rotateEase, {{"rotation", angle}});
    else node.spatial->rotation = angle;
}

} // namespace

void RotateToVelocitySystem::nodeAdded(RotateToVelocityNode& node) { keepUpright(node); }

void RotateToVelocitySystem::updateNode(RotateToVelocityNode& node, double) {
    const RotateToVelocity& rotate = *node.rotate;
    keepUpright(node);
    if (rotate.pause) return;
    faceTravel(node);
    // The deviation is taken the short way round: at -160, with an angle of 170 and a range of 20,
    // it is 30, so the rotation becomes 190.
    const double deviation = std::remainder(node.spatial->rotation - rotate.angle, 360);
    if (rotate.limitRotation && std::abs(deviation) > rotate.range)
        node.spatial->rotation = rotate.angle + std::copysign(rotate.range, deviation);
}

} // namespace game
