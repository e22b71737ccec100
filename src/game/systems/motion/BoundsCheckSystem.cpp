/*
 * Places the entity's edge at its position and compares it with the box of its bounds. The flags
 * are rebuilt at each step, so they tell of the present contact only.
 */
#include "game/systems/motion/BoundsCheckSystem.h"

namespace game {

void BoundsCheckSystem::updateNode(BoundsCheckNode& node, double) {
    MotionBounds& bounds = *node.bounds;
    bounds.top = bounds.bottom = bounds.left = bounds.right = false;
    if (!bounds.box) return;
    const Rectangle& box = *bounds.box;
    const Rectangle edge = node.edge ? node.edge->rectangle : Rectangle{};
    // Where there is a Motion, its position is tested and corrected instead of the Spatial's.
    Watched& x = node.motion ? node.motion->x : node.spatial->x;
    Watched& y = node.motion ? node.motion->y : node.spatial->y;

    const auto touch = [&](bool& side, Watched& value, double limit) {
        side = true;
        if (bounds.reposition && value != limit) value = limit;
    };
    // With a box ending at 800 and an edge reaching 20 to the right, an x of 790 touches and
    // becomes 780. An entity wider than the box touches on the right, as that side is tested
    // first.
    if (x + edge.right() >= box.right()) touch(bounds.right, x, box.right() - edge.right());
    else if (x + edge.left() <= box.left()) touch(bounds.left, x, box.left() - edge.left());
    if (y + edge.bottom() >= box.bottom()) touch(bounds.bottom, y, box.bottom() - edge.bottom());
    else if (y + edge.top() <= box.top()) touch(bounds.top, y, box.top() - edge.top());
}

} // namespace game
