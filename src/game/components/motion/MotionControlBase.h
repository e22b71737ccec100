#pragma once
#include "engine/components/Motion.h"
#include "game/gameNamespace.h"

#include <optional>

namespace game {

// How a thing that is no character is pushed towards its MotionTarget. Near the target the push is weaker.
class MotionControlBase : public Component {
public:
    explicit MotionControlBase(double acceleration = 0, bool freeMovement = false)
        : acceleration(acceleration), freeMovement(freeMovement) {}

    double acceleration; // at full strength
    bool freeMovement;   // in a straight line; else each axis by itself
    bool accelerate = false;

    std::optional<Motion::Axis> lockAxis;        // that is not steered; only without free movement
    bool rotationDeterminesAcceleration = false; // it is pushed to where it looks; only with free movement
    double maxVelocityByTargetDistance = 0;      // the speed allowed at full strength, which falls with it; 0: any

    // As shares of the view's smaller side, and in pixels.
    double moveFactorMultiplier = 0.25, minDistanceMultiplier = 0.05;
    double moveFactor = notGiven;  // from here on the push has its full strength
    double minDistance = notGiven; // nearer than this there is none
};

} // namespace game
