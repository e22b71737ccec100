#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "platform/data/Watched.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"

#include <optional>
#include <string_view>

namespace engine {

// An entity's kinematics. Velocities are per second; accelerations and frictions are per second squared. The fixed step
// integrates a position of its own here, and position smoothing interpolates it into the Spatial.
class Motion : public Component {
public:
    static constexpr double unlimited = std::numeric_limits<double>::infinity();
    static constexpr uint8_t forMotion = 1, forSmoothing = 2; // Dirty-flag bits, one for each reader.

    bool pause = false;
    bool smoothPosition = true;

    Watched x{notGiven}, y{notGiven}, rotation{notGiven};
    double previousX = notGiven, previousY = notGiven, previousRotation = notGiven; // The values before the last step.

    Point velocity, acceleration, friction;
    // The minimum applies only on an axis that is not accelerating.
    Point maxVelocity{unlimited, unlimited}, minVelocity;
    Point totalVelocity; // The velocity of the last step, including the parent's.
    Point lastVelocity;  // The last non-zero velocity on each axis.
    Point previousAcceleration;

    // The motion of whatever carries the entity, such as a moving platform. It holds for one step.
    Point parentVelocity, parentAcceleration, parentFriction;
    double parentRotationVelocity = 0;
    double parentMotionFactor = 1;

    Watched rotationVelocity, rotationAcceleration; // Writing either one starts the rotation.
    // These limits apply while the rotation accelerates.
    double rotationMaxVelocity = unlimited, rotationMinVelocity = 0;
    double rotationFriction = 0;

    double restVelocity = 0; // A bouncing entity comes to rest below this speed.

    bool turning() const { return (rotationVelocity.marks | rotationAcceleration.marks) & forMotion; }
    void stopTurning();

    enum Axis { X, Y, Turn };
    void zeroAcceleration(); // Clears both axes.
    void zeroAcceleration(Axis);
    void zeroMotion(); // Clears both axes and the rotation.
    void zeroMotion(Axis);
};

// A box that an entity may not leave. The flags tell which side it reached in the last step.
class MotionBounds : public Component {
public:
    MotionBounds() = default;
    explicit MotionBounds(const Rectangle& box) : box(box) {}
    std::optional<Rectangle> box;
    bool top = false, bottom = false, left = false, right = false;
    bool reposition = true; // When true, an entity that leaves the box is moved back onto its edge.
};

} // namespace engine
