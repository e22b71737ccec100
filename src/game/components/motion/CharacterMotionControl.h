#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"

#include <limits>
#include <optional>
#include <string>

namespace engine {
class Viewport;
}

namespace game {

// The tuning of a character's movement, and the flags that its states and movement modes share. Speeds are in pixels or
// degrees per second, accelerations and frictions in pixels per second squared; a negative vertical speed goes up.
class CharacterMotionControl : public Component {
public:
    CharacterMotionControl();
    static constexpr int MIN_DIST_POINT = 25, MIN_DIST_ENTITY = 200;

    // --- On the ground.
    double walkSpeed = 10;  // From this speed on the character counts as walking.
    double runSpeed = 440;  // From this speed on it counts as running.
    double skidSpeed = 320; // From this speed on a run ends in a skid.
    double maxVelocityX = 800, maxVelocityY = std::numeric_limits<double>::max();
    double minRunVelocity = 200; // The speed at which it sets off.
    double baseAcceleration = 850;
    double velocityDampen = 0.6; // The factor on the speed while it is steered against its movement.
    double frictionAccel = 1000; // While it is steered but does not accelerate.
    double frictionStop = 5000;  // When steering has stopped, on ground without a friction of its own.
    double headOffsetMax = 40;   // How far the head leans at full speed.

    // --- Ducking begins when the target is more than duckBufferY below the feet and less than duckDeltaX aside.
    double duckBufferY = 50, duckDeltaX = 100;
    double duckRotation = 900, duckSpeed = 140, duckFriction = 400; // Of the roll.

    // --- In the air.
    double gravity;
    double maxFallingVelocity = 1000, maxAirVelocityX = 500;
    double airMultiplier = 2;        // The horizontal speed per pixel of distance to the target.
    double jumpVelocity = -900;      // The greatest take-off speed with a mouse.
    double jumpTargetVelocity = 950; // The greatest take-off speed of a jump to a tapped point.
    double jumpDampener = 1, jumpDampenerWater = 0.96;
    double spinJumpRotation = 384, spinLandRotation = 1536;
    int spinSpeedAdjust = 500; // Above this horizontal speed a spin turns faster in proportion.

    // --- On ladders and in water.
    int climbUpVelocity = -200, climbDownVelocity = 300;
    double climbDampen = 0.9; // The factor on the horizontal speed in each motion step.
    double swimSpeed = 256;   // From this speed on it swims instead of treading water.
    double diveSpeed = 225;

    // --- Distances are shares of the viewport, so that a finger's movement means the same on every screen.
    double inputXPercent = 0.02, inputYPercent = 0.14,
           moveXPercent = 0.25; // They apply from the next viewportChanged().
    void viewportChanged(Viewport&);
    double inputDeadzoneX() const { return inputDeadzone_.x; }
    double inputDeadzoneY() const { return inputDeadzone_.y; }
    // The distance over which steering grows to full strength.
    double moveFactorX() const { return moveFactorX_; }
    // A climbing character does not move sideways for a target that is nearer than this.
    double climbMinXDistance() const { return climbMinXDistance_; }

    // --- Flags.
    bool allowAutoTarget = false;         // It steers in the air and under water even while no button is held.
    bool directionByVelocity = false;     // It faces the way it moves,
    bool ignoreVelocityDirection = false; // except while this is set.
    bool jumpTargetTrigger = false;       // A tap has begun a jump, whose target is to be marked.
    bool waitingForRelease = false;       // A press is still too short to tell a tap from a hold.
    bool tappedInLanding = false;         // A tap is to be carried out as soon as it stands.
    bool animEnded = false;               // An animation for which a state waits has ended.
    bool climbingUp = false;
    Rectangle tapsWalkIn; // A tap in this part of the scene is walked to, where it would be a jump elsewhere.
    int climbsOn = 0;     // After a tap on a ladder: up (-1) or down (1) to its end.

    // --- The spin of jumps, rolls and landings.
    bool spinning() const { return spinning_; }
    void setSpinning(bool spinning) {
        spinning_ = spinning;
        spinStopped = !spinning;
    }
    bool spinEnd = false;     // The spin is to stop at the next upright pose.
    bool spinStopped = false; // A spin has ended.
    int spinCount = 0;        // The half turns after which the spin ends by itself; 0 means no limit.
    double spinSpeed = 0;

    // --- A request to face "left" or "right", or else a point. Each replaces the other.
    const std::string& directionFace() const { return directionFace_; }
    void setDirectionFace(std::string_view face);
    const std::optional<Point>& directionTarget() const { return directionTarget_; }
    void setDirectionTarget(Point target);

private:
    Point inputDeadzone_{notGiven, notGiven};
    double moveFactorX_ = notGiven, climbMinXDistance_ = notGiven;
    bool spinning_ = false;
    std::string directionFace_;
    std::optional<Point> directionTarget_;
};

} // namespace game
