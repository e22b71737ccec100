#pragma once
#include "engine/components/Motion.h"
#include "game/gameNamespace.h"

#include <optional>

namespace game {

// Describes how an entity other than a character accelerates towards its MotionTarget. The acceleration falls off near
// the target.
class MotionControlBase : public Component {
public:
    explicit MotionControlBase(double acceleration = 0, bool freeMovement = false)
        : acceleration(acceleration), freeMovement(freeMovement) {}

    double acceleration; // The acceleration at full strength.
    bool freeMovement;   // Accelerates in a straight line; otherwise each axis is steered separately.
    bool accelerate = false;

    std::optional<Motion::Axis> lockAxis; // An axis that is not steered. It applies only without free movement.
    // Accelerates in the direction of the rotation. It applies only with free movement.
    bool rotationDeterminesAcceleration = false;
    // The speed limit at full strength, which is scaled down with the strength. Zero means no limit.
    double maxVelocityByTargetDistance = 0;

    // The two distances below, as fractions of the viewport's shorter side.
    double moveFactorMultiplier = 0.25, minDistanceMultiplier = 0.05;
    double moveFactor = notGiven;  // The distance at which the acceleration reaches full strength.
    double minDistance = notGiven; // Within this distance there is no acceleration.
};

} // namespace game
