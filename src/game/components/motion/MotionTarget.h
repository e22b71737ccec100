#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"

#include <optional>

namespace game {

// The point that an entity steers towards, and its distance from it.
class MotionTarget : public Component {
public:
    Point target() const { return useSpatial && targetSpatial ? targetSpatial->position() : point_; }
    void setTarget(Point position);          // Sets a fixed target. A NaN coordinate keeps its previous value.
    void setTargetSpatial(Spatial* spatial); // Sets a moving target.

    Ref<Spatial> targetSpatial;
    bool useSpatial = false; // When false, the fixed target is used.
    std::optional<Point> targetOffset;
    Point targetDelta{notGiven, notGiven}; // The vector from the entity to the target, as of the last frame.

    bool checkReached = false; // Keeps `targetReached` up to date.
    bool targetReached = false;
    bool hasNextTarget = false;              // True if another target follows this one.
    std::optional<Point> minTargetDelta;     // The target is reached when both axes are within this distance.
    double minTargetPreciseDelta = notGiven; // If given, this straight-line distance is used instead.

private:
    Point point_;
};

} // namespace game
