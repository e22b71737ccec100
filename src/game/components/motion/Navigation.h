#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/display/Container.h"
#include "vessa/Component.h"

#include <vector>

namespace game {

// A path of waypoints for an entity to follow.
class Navigation : public Component {
public:
    static constexpr double MIN_X_DEFAULT = 25, MIN_Y_DEFAULT = 100;
    explicit Navigation(Point minTargetDelta = {MIN_X_DEFAULT, MIN_Y_DEFAULT}) : minTargetDelta(minTargetDelta) {}

    bool active = false;
    bool activate = false; // Set this to start the path with the next update.

    const std::vector<Point>& path() const { return path_; }
    // Replaces the path; an active entity restarts at its first point. Non-finite points are dropped.
    void setPath(std::vector<Point> path);
    int index = -1; // The index of the current waypoint, or -1 before the start.
    bool loop = false;
    Point minTargetDelta; // A waypoint is reached when both axes are within this distance.

    Ref<Container> marks; // Debug markers for the waypoints.
    void destroy() override;

private:
    std::vector<Point> path_;
};

} // namespace game
