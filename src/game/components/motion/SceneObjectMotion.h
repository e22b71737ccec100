#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Describes how a loose object falls, bounces and rolls.
class SceneObjectMotion : public Component {
public:
    explicit SceneObjectMotion(bool rotateByVelocity = true, double platformFriction = 200)
        : platformFriction(platformFriction), rotateByVelocity(rotateByVelocity) {}

    double edgeReboundFactor = 0.8; // The fraction of its speed that it keeps when it hits its bounds.
    // The friction on the ground; there is none in the air. Zero leaves the friction untouched.
    double platformFriction;
    bool rotateByVelocity;         // Rotates the object as if it rolled.
    bool rotateByPlatform = false; // Tilts the object to the slope of the rebound platform that it touches.
    bool applyGravity = true;      // Applies gravity while the object is airborne.
};

} // namespace game
