#include "game/systems/motion/FollowTargetSystem.h"

#include "engine/util/Utils.h"

#include <cmath>

namespace game {

namespace {

Point offsetOf(const FollowTarget& follow) {
    Point offset = follow.offset.value_or(Point{});
    if (follow.accountForRotation) offset = Matrix::turned(follow.target->rotation).apply(offset);
    if (follow.allowXFlip && follow.target->scaleX >= 0) offset.x = -offset.x;
    return offset;
}

Point keptInside(const Rectangle& box, const Rectangle& edge, Point p) {
    return {std::max(std::min(p.x, box.right() - edge.right()), box.left() - edge.left()),
            std::max(std::min(p.y, box.bottom() - edge.bottom()), box.top() - edge.top())};
}

// Gives whether it is there.
bool approach(Watched& value, double goal, double ease) {
    if (!std::isfinite(goal)) return true; // the target has no place yet
    const double way = goal - value;
    if (std::abs(way) > ease) {
        value += way * ease;
        return false;
    }
    value = goal;
    return true;
}

} // namespace

Point FollowTargetSystem::placeFor(const FollowTargetNode& node) const {
    const FollowTarget& follow = *node.followTarget;
    Point place = follow.target->position();
    if (!follow.offset && !follow.applyCameraOffset) return place; // not even kept inside
    if (follow.applyCameraOffset && shellApi) place = shellApi->globalToScene(place);
    place = place + offsetOf(follow);
    if (!node.bounds || !node.bounds->box) return place;
    return keptInside(*node.bounds->box, node.edge ? node.edge->rectangle : Rectangle{}, place);
}

void FollowTargetSystem::updateNode(FollowTargetNode& node, double time) {
    FollowTarget& follow = *node.followTarget;
    if (!follow.target) return;
    const bool copies = follow.rate == 1;
    const double ease =
        copies ? std::numeric_limits<double>::infinity() : Utils::getVariableTimeEase(follow.rate, time);
    const Point place = placeFor(node);
    const double beyond = follow.offset || follow.applyCameraOffset ? follow.rotationOffSet : 0;

    Spatial& own = *node.follower;
    bool there = true;
    if (follow.x) there &= approach(own.x, place.x, ease);
    if (follow.y) there &= approach(own.y, place.y, ease);
    if (follow.rotation) there &= approach(own.rotation, follow.target->rotation + beyond, ease);
    if (copies || there == std::exchange(follow.isTargetReached, there)) return;
    if (there) follow.reachSignal.dispatchInTurns();
}

} // namespace game
