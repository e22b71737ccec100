/*
 * Stores a cleaned path and restarts an active follower when it changes.
 */
#include "game/components/motion/Navigation.h"

#include "platform/base/trace.h"

#include <cmath>

namespace game {

void Navigation::setPath(std::vector<Point> path) {
    // The sum is non-finite if either coordinate is, so one test covers both.
    if (std::erase_if(path, [](Point p) { return !std::isfinite(p.x + p.y); }))
        trace("Error :: Navigation : The path has non-finite points");
    // Setting an equal path again must not send the entity back to the start.
    if (path == path_) return;
    path_ = std::move(path);
    if (!active) return;
    activate = true;
    index = -1;
}

void Navigation::destroy() {
    if (marks) marks->removeFromParent();
    marks = nullptr;
}

} // namespace game
