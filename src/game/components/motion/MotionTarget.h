#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"

#include <optional>

namespace game {

// Where an entity wants to go, and how far it has to.
class MotionTarget : public Component {
public:
    Point target() const { return useSpatial && targetSpatial ? targetSpatial->position() : point_; }
    void setTarget(Point);           // a place. What is not a number leaves it as it is
    void setTargetSpatial(Spatial*); // or where another thing is, wherever that goes

    Ref<Spatial> targetSpatial;
    bool useSpatial = false; // else the place counts
    std::optional<Point> targetOffset;
    Point targetDelta{notGiven, notGiven}; // from the entity, as of the last frame

    bool checkReached = false; // `targetReached` is kept up to date
    bool targetReached = false;
    bool hasNextTarget = false;              // it isn't the last one
    std::optional<Point> minTargetDelta;     // reached when nearer on both axes
    double minTargetPreciseDelta = notGiven; // or, when given, in a straight line

private:
    Point point_;
};

} // namespace game
