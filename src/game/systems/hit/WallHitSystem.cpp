#include "game/systems/hit/WallHitSystem.h"

namespace game {

namespace {

void stopAtWall(WallCollisionNode& node, Entity& wall, EntityIdList* hits) {
    Motion& motion = *node.motion;
    node.collider->isHit = true;
    node.currentHit->hit = &wall;
    if (motion.acceleration.x != 0) node.collider->direction = motion.acceleration.x > 0 ? 1 : -1;
    motion.zeroMotion(Motion::X);
    if (hits) hits->add(*node.entity);
}

// Returns whether the last move took the collider across a vertical line.
bool crossedLine(const Motion& motion, double x) { return (motion.previousX - x) * (motion.x - x) < 0; }

// Returns how far the part of the collider that meets a wall lies ahead of its origin. Whoever already touches the wall
// keeps touching it with his side, or he would sink in and be set back again and again.
double reachOf(const WallCollisionNode& node, bool touchesWall) {
    const double speed = node.motion->velocity.x;
    if (!(node.bitmapCollider->useEdge || touchesWall) || speed == 0) return 0;
    return speed > 0 ? extentsOf(node.edge).right() : extentsOf(node.edge).left();
}

// A clip wall's origin is its horizontal centre. A collider that crossed it in one move goes back to where it came
// from.
void setBesideWall(WallCollisionNode& node, const HitShape& wall) {
    Motion& motion = *node.motion;
    const double center = wall.origin.x, from = crossedLine(motion, center) ? motion.previousX : motion.x.value;
    const double clearance = extentsOf(node.edge).right() + wall.art->width() / 2 - 1;
    if (from >= center && motion.velocity.x <= 0) motion.x = center + clearance;
    else if (from <= center && motion.velocity.x >= 0) motion.x = center - clearance;
}

} // namespace

void WallHitSystem::updateNode(WallCollisionNode& node, double) {
    if (!area()) return;
    const bool touchedWall = std::exchange(node.collider->isHit, false);

    if (const auto* wall = colors_.find(node.bitmapCollider->color)) {
        pushOutOfColor(node);
        return stopAtWall(node, *wall->entity, wall->hits);
    }

    const Motion& motion = *node.motion;
    const double reach = reachOf(node, touchedWall);
    const Point front = positionOf(motion) + Point{reach, 0};
    for (const auto& wall : clips_) {
        const bool crossed = crossedLine(motion, wall.origin.x - reach);
        const bool touches = wall.contains(front) || (crossed && wall.contains({wall.origin.x, motion.y}));
        if (!touches || wall.node->entity == node.entity || !accepts(node.validHit, wall.node->id)) continue;
        setBesideWall(node, wall);
        return stopAtWall(node, *wall.node->entity, wall.node->hits);
    }
}

// Searches against the velocity along the collider's own row for the first pixel outside the wall.
void WallHitSystem::pushOutOfColor(WallCollisionNode& node) const {
    constexpr double maxPushBack = 20;
    Motion& motion = *node.motion;
    if (motion.velocity.x == 0) return;
    const BitmapCollider& sample = *node.bitmapCollider;
    const double step = motion.velocity.x < 0 ? 1 : -1;

    double offset = 0;
    while (std::abs(offset) < maxPushBack && area()->colorAt({sample.hitX + offset, motion.y}) == sample.color)
        offset += step;

    const Rectangle extents = extentsOf(node.edge);
    const double period = motion.x - area()->fold(motion.x); // `hitX` is folded into the bitmap's first period.
    motion.x = period + sample.hitX + offset + (step > 0 ? extents.right() : extents.left());
}

} // namespace game
