/*
 * Keeps a follower at its target. First goalPosition works out the place, with offset, camera and
 * bounds; then updateNode brings each chosen property closer by approach, or copies it at a rate
 * of 1. The reach signal goes out when all of them have arrived after not having done so.
 */
#include "game/systems/motion/FollowTargetSystem.h"

#include "engine/util/Utils.h"

#include <cmath>

namespace game {

namespace {

Point offsetOf(const FollowTarget& follow) {
    Point offset = follow.offset.value_or(Point{});
    if (follow.accountForRotation) offset = Matrix::turned(follow.target->rotation).apply(offset);
    // Offsets are meant for a target with a negative scaleX: an x of 30 stays 30 there and becomes
    // -30 otherwise. The turn comes first, so the flip mirrors the turned offset.
    if (follow.allowXFlip && follow.target->scaleX >= 0) offset.x = -offset.x;
    return offset;
}

// A box from 0 to 800 and an edge from -20 to 20 keep x between 20 and 780. If the edge is larger
// than the box, the left and top limits win, as they are applied last.
Point clampToBounds(const Rectangle& box, const Rectangle& edge, Point p) {
    return {std::max(std::min(p.x, box.right() - edge.right()), box.left() - edge.left()),
            std::max(std::min(p.y, box.bottom() - edge.bottom()), box.top() - edge.top())};
}

// Eases the value towards the goal, and returns whether it has arrived.
bool approach(Watched& value, double goal, double ease) {
    if (!std::isfinite(goal)) return true; // The target has no position yet.
    const double delta = goal - value;
    // The ease is both the share of the way and the distance at which the value snaps. At 0.1, a
    // gap of 10 shrinks by 1, and one of 0.1 or less closes. An infinite ease snaps at once.
    if (std::abs(delta) > ease) {
        value += delta * ease;
        return false;
    }
    value = goal;
    return true;
}

} // namespace

Point FollowTargetSystem::goalPosition(const FollowTargetNode& node) const {
    const FollowTarget& follow = *node.followTarget;
    Point position = follow.target->position();
    if (!follow.offset && !follow.applyCameraOffset) return position; // Without an offset the bounds do not apply.
    // Converted before the offset is added, so the offset and the bounds are in scene coordinates.
    if (follow.applyCameraOffset && shellApi) position = shellApi->globalToScene(position);
    position = position + offsetOf(follow);
    if (!node.bounds || !node.bounds->box) return position;
    return clampToBounds(*node.bounds->box, node.edge ? node.edge->rectangle : Rectangle{}, position);
}

void FollowTargetSystem::updateNode(FollowTargetNode& node, double time) {
    FollowTarget& follow = *node.followTarget;
    // An entity that can also be dragged follows only during the drag.
    if (!follow.target || (node.draggable && !node.draggable->active)) return;
    const bool copies = follow.rate == 1;
    const double ease =
        copies ? std::numeric_limits<double>::infinity() : Utils::getVariableTimeEase(follow.rate, time);
    const Point position = goalPosition(node);
    const double rotationOffset = follow.offset || follow.applyCameraOffset ? follow.rotationOffSet : 0;

    Spatial& follower = *node.follower;
    bool arrived = true;
    // The compound assignment does not short-circuit, so each chosen property moves even if an
    // earlier one has not arrived.
    if (follow.x) arrived &= approach(follower.x, position.x, ease);
    if (follow.y) arrived &= approach(follower.y, position.y, ease);
    if (follow.rotation) arrived &= approach(follower.rotation, follow.target->rotation + rotationOffset, ease);
    if (follow.scaleX) arrived &= approach(follower.scaleX, follow.target->scaleX, ease);
    if (follow.scaleY) arrived &= approach(follower.scaleY, follow.target->scaleY, ease);
    // A copying follower returns before the exchange, so it neither updates isTargetReached nor
    // sends the signal.
    if (copies || arrived == std::exchange(follow.isTargetReached, arrived)) return;
    if (arrived) follow.reachSignal.dispatchInTurns();
}

} // namespace game
