#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// How a loose thing of a scene falls, bounces and rolls.
class SceneObjectMotion : public Component {
public:
    explicit SceneObjectMotion(bool rotateByVelocity = true, double platformFriction = 200)
        : platformFriction(platformFriction), rotateByVelocity(rotateByVelocity) {}

    double edgeReboundFactor = 0.8; // of its speed, when it hits its bounds
    double platformFriction;        // on the ground, none in the air; 0: its friction is let alone
    bool rotateByVelocity;          // it rolls
    bool applyGravity = true;       // in the air
};

} // namespace game
