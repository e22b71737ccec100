#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/display/Container.h"
#include "vessa/Component.h"

#include <vector>

namespace game {

// The way that an entity walks, point by point.
class Navigation : public Component {
public:
    static constexpr double MIN_X_DEFAULT = 25, MIN_Y_DEFAULT = 100;
    explicit Navigation(Point minTargetDelta = {MIN_X_DEFAULT, MIN_Y_DEFAULT}) : minTargetDelta(minTargetDelta) {}

    bool active = false;
    bool activate = false; // with the next update

    const std::vector<Point>& path() const { return path_; }
    void setPath(std::vector<Point>); // a walker goes on from its first point. Points that are none are left out
    int index = -1;                   // of the point it walks to; −1: not begun
    bool loop = false;
    Point minTargetDelta; // a point is reached when nearer on both axes

    Ref<Container> marks; // of the points, for developers
    void destroy() override;

private:
    std::vector<Point> path_;
};

} // namespace game
