#pragma once
// Actions change the live particles at every step. Each works on all of them in one tight loop.

#include "platform/particles/Particle.h"
#include "platform/particles/Zone2D.h"

#include <span>

namespace platform::particles {

using Batch = std::span<Particle>;

// Takes the energy from 1 to 0 over a particle's lifetime, then kills it. With TwoWay the energy goes from 0 to 1 and
// back. Without this action particles live until a death zone takes them.
struct Age {
    enum Easing : uint8_t { Linear, QuadIn, QuadOut, TwoWay };
    Easing easing = Linear;
    void operator()(Batch particles, double seconds) const;
};

// Moves by the velocity.
struct Move {
    void operator()(Batch particles, double seconds) const;
};

// Rotates by the rotation speed.
struct Rotate {
    void operator()(Batch particles, double seconds) const;
};

struct Accelerate {
    double x, y;
    void operator()(Batch particles, double seconds) const;
};

// Decelerates in proportion to the speed.
struct LinearDrag {
    double drag;
    void operator()(Batch particles, double seconds) const;
};

// Decelerates at a constant rate, down to a standstill.
struct Friction {
    double deceleration;
    void operator()(Batch particles, double seconds) const;
};

// Accelerates at random, by up to these amounts in either direction.
struct RandomDrift {
    double x, y;
    void operator()(Batch particles, double seconds) const;
};

// Pushes away from a point by the inverse-square law. Distances below `epsilon` count as `epsilon`.
struct AntiGravity {
    double power;
    Point point;
    double epsilon = 1;
    void operator()(Batch particles, double seconds) const;
};

// Accelerates in a direction that turns once every `period` seconds of a particle's life.
struct CircularAcceleration {
    double acceleration, period;
    void operator()(Batch particles, double seconds) const;
};

// Turns the image to face its velocity.
struct RotateToDirection {
    void operator()(Batch particles, double seconds) const;
};

// Sets the alpha: `start` at full energy, `end` at none.
struct Fade {
    double start = 1, end = 0;
    void operator()(Batch particles, double seconds) const;
};

// Sets the scale: `start` at full energy, `end` at none.
struct ScaleImage {
    double start, end;
    void operator()(Batch particles, double seconds) const;
};
using ScaleAll = ScaleImage; // Particles do not collide, so there is nothing to scale but the image.

// Sets the colour: `start` at full energy, `end` at none.
struct ColorChange {
    Color start, end;
    void operator()(Batch particles, double seconds) const;
};

// Eases the scale towards a target, by `rate` times the remaining difference per second.
struct TargetScale {
    double target, rate;
    void operator()(Batch particles, double seconds) const;
};

// Kills the particles on the wrong side of a zone.
struct DeathZone {
    enum Safe : uint8_t { SafeInside, SafeOutside };
    Zone2D zone;
    Safe safe;
    void operator()(Batch particles, double seconds) const;
};

} // namespace platform::particles
