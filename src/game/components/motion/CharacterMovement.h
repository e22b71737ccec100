#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// The movement mode: how the CharacterMovementSystem drives a character's Motion. Each character state chooses one.
class CharacterMovement : public Component {
public:
    enum Mode : uint8_t {
        NONE,            // Velocity and acceleration are left alone.
        AIR,             // Gravity, a limit to the fall, and steering in the air.
        GROUND,          // Steering, then ground friction.
        GROUND_FRICTION, // Ground friction only.
        CLIMB,           // Climbing speeds, and damped steering sideways.
        DIVE,            // The velocity is steered directly, and the body tilts.
        GRAVITY,         // Only facing and head lean.
        COME_TO_REST     // The character brakes as soon as it is on the ground. Then the mode is NONE.
    };

    Mode state() const { return state_; }
    // Sets the mode. Every mode but NONE makes the component active.
    void setState(Mode mode) {
        state_ = mode;
        active_ = mode != NONE;
    }

    bool active() const { return active_; }
    // Switching it off also resets the mode to NONE.
    void setActive(bool active) {
        active_ = active;
        if (!active) state_ = NONE;
    }

    // Whether the head leans forward with the horizontal speed.
    bool adjustHeadWithVelocity = true;

private:
    Mode state_ = NONE;
    bool active_ = false;
};

} // namespace game
