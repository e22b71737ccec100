#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "platform/data/Watched.h"
#include "platform/data/numbers.h"
#include "vessa/Component.h"

#include <optional>
#include <string_view>

namespace engine {

// How an entity moves. Speeds are per second, accelerations and frictions per second squared. The motion step keeps a
// position of its own here; position smoothing carries it into the Spatial.
class Motion : public Component {
public:
    static constexpr double unlimited = std::numeric_limits<double>::infinity();
    static constexpr uint8_t forMotion = 1, forSmoothing = 2; // who looks for changes

    bool pause = false;
    bool smoothPosition = true;

    Watched x{notGiven}, y{notGiven}, rotation{notGiven};
    double previousX = notGiven, previousY = notGiven, previousRotation = notGiven; // before the last step

    Point velocity, acceleration, friction;
    Point maxVelocity{unlimited, unlimited}, minVelocity; // the least counts on an axis that is not accelerating
    Point totalVelocity;                                  // of the last step, the carrier's included
    Point lastVelocity;                                   // on each axis the last that was not 0
    Point previousAcceleration;

    // What carries it, for one step: a platform it stands on.
    Point parentVelocity, parentAcceleration, parentFriction;
    double parentRotationVelocity = 0;
    double parentMotionFactor = 1;

    Watched rotationVelocity, rotationAcceleration;                  // writing either starts the turning
    double rotationMaxVelocity = unlimited, rotationMinVelocity = 0; // while it accelerates
    double rotationFriction = 0;

    double restVelocity = 0; // below it a bouncing thing comes to rest

    bool turning() const { return (rotationVelocity.marks | rotationAcceleration.marks) & forMotion; }
    void stopTurning();

    enum Axis { X, Y, Turn };
    void zeroAcceleration(); // both axes
    void zeroAcceleration(Axis);
    void zeroMotion(); // both axes and the turn
    void zeroMotion(Axis);
};

// A box that an entity may not leave. The flags tell which side it reached in the last step.
class MotionBounds : public Component {
public:
    MotionBounds() = default;
    explicit MotionBounds(const Rectangle& box) : box(box) {}
    std::optional<Rectangle> box;
    bool top = false, bottom = false, left = false, right = false;
    bool reposition = true; // puts it back on that side
};

} // namespace engine
