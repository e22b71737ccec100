#pragma once
#include "game/gameNamespace.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"

namespace game {

// Turns an entity to face its direction of travel. Angles are in degrees.
class RotateToVelocity : public Component {
public:
    explicit RotateToVelocity(double offset = 0, double rotateEase = 0) : offset(offset), rotateEase(rotateEase) {}

    double offset;     // Is added to the direction of travel.
    double rotateEase; // The seconds that a turn takes; 0 turns at once.
    bool pause = false;

    bool limitRotation = false; // Keeps the rotation within `range` of `angle`.
    double angle = 0, range = 0;

    bool mirrorHorizontal = false; // Flips a side view while it points left, so that it is not upside down.
    double originY = notGiven;     // The entity's scaleY when upright, which mirroring needs.
};

} // namespace game
