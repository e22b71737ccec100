/*
 * Applies one time step to a batch of particles. Some actions integrate motion over `seconds`,
 * while others set a value outright from the particle's current state. `Age` writes the energy
 * that `Fade`, `ScaleImage` and `ColorChange` read, so it must run before them if they are to see
 * this step's value. Death is only marked here, and the flag is or-ed in, so a later action cannot
 * revive a particle.
 */
#include "platform/particles/actions.h"

#include "platform/base/random.h"
#include "platform/particles/particleColor.h"

#include <numbers>

namespace platform::particles {

namespace {
// Halfway through a life, at t = 0.5, the energy is 0.75 for QuadIn, 0.25 for QuadOut, 1 for
// TwoWay and 0.5 for Linear.
double energyAt(Age::Easing easing, double t) {
    switch (easing) {
    case Age::QuadIn: return 1 - t * t;
    case Age::QuadOut: return (1 - t) * (1 - t);
    case Age::TwoWay: return 4 * t * (1 - t);
    default: return 1 - t;
    }
}
} // namespace

void Age::operator()(Batch particles, double) const {
    for (Particle& p : particles) {
        const bool alive = p.age < p.lifetime;
        // Only the living are divided by their lifetime, so age 0 with lifetime 0 gives energy 0
        // and not NaN.
        p.energy = alive ? energyAt(easing, p.age / p.lifetime) : 0;
        p.dead |= !alive;
    }
}

void Move::operator()(Batch particles, double seconds) const {
    for (Particle& p : particles) p.position = p.position + p.velocity * seconds;
}

void Rotate::operator()(Batch particles, double seconds) const {
    for (Particle& p : particles) p.rotation += p.spin * seconds;
}

void Accelerate::operator()(Batch particles, double seconds) const {
    const Point change = Point{x, y} * seconds;
    for (Particle& p : particles) p.velocity = p.velocity + change;
}

void LinearDrag::operator()(Batch particles, double seconds) const {
    // Without the lower limit a long step would reverse the motion: a drag of 3 over 0.5 seconds
    // gives 1 − 1.5 = −0.5.
    const double factor = std::max(0.0, 1 - drag * seconds);
    for (Particle& p : particles) p.velocity = p.velocity * factor;
}

void Friction::operator()(Batch particles, double seconds) const {
    const double loss = deceleration * seconds;
    // The factor takes off a fixed amount of speed and keeps the direction: a loss of 2 turns
    // speed 10 into 8, and speed 1 into 0.
    for (Particle& p : particles)
        if (const double speed = p.velocity.length(); speed > 0)
            p.velocity = p.velocity * std::max(0.0, 1 - loss / speed);
}

void RandomDrift::operator()(Batch particles, double seconds) const {
    for (Particle& p : particles)
        p.velocity = p.velocity + Point{(2 * randomUnit() - 1) * x, (2 * randomUnit() - 1) * y} * seconds;
}

void AntiGravity::operator()(Batch particles, double seconds) const {
    constexpr double powerScale = 10'000; // A power of 10 accelerates by 40 at a distance of 50.
    for (Particle& p : particles) {
        const Point away = p.position - point;
        const double distance = away.length(), limited = std::max(distance, epsilon);
        // `away` is as long as `distance`, so the extra division reduces it to a direction. At
        // distance 0 there is none, and the velocity stays as it is.
        if (distance > 0)
            p.velocity = p.velocity + away * (power * powerScale * seconds / (limited * limited * distance));
    }
}

void CircularAcceleration::operator()(Batch particles, double seconds) const {
    if (period == 0) return;
    for (Particle& p : particles) {
        const double angle = 2 * std::numbers::pi * p.age / period;
        p.velocity = p.velocity + Point{std::cos(angle), std::sin(angle)} * (acceleration * seconds);
    }
}

void RotateToDirection::operator()(Batch particles, double) const {
    for (Particle& p : particles) p.rotation = std::atan2(p.velocity.y, p.velocity.x);
}

void Fade::operator()(Batch particles, double) const {
    for (Particle& p : particles) p.alpha = end + (start - end) * p.energy;
}

void ScaleImage::operator()(Batch particles, double) const {
    for (Particle& p : particles) p.scale = end + (start - end) * p.energy;
}

void ColorChange::operator()(Batch particles, double) const {
    // The colours go in reversed, because a fraction of 1 selects the second one and full energy
    // means `start`.
    for (Particle& p : particles) p.color = mixColors(end, start, p.energy);
}

void TargetScale::operator()(Batch particles, double seconds) const {
    // The cap keeps a long step from overshooting: rate 4 over 0.5 seconds would be 2, but lands
    // exactly on the target.
    const double fraction = std::min(1.0, rate * seconds);
    for (Particle& p : particles) p.scale += (target - p.scale) * fraction;
}

void DeathZone::operator()(Batch particles, double) const {
    // With SafeInside a particle dies if the zone does not contain it, with SafeOutside if it
    // does.
    for (Particle& p : particles) p.dead |= zone.contains(p.position) != (safe == SafeInside);
}

} // namespace platform::particles
