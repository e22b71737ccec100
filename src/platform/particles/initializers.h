#pragma once
// Initialisers set up each new particle. Where one takes a range, each particle draws a uniform value from it.

#include "platform/particles/ParticleEmitter.h"
#include "platform/particles/ParticleImage.h"
#include "platform/particles/Zone2D.h"

namespace platform::particles {

// A range from `min` to `max`, or a single value.
struct Range {
    double min, max = min;

    double draw() const;
};

struct Image {
    Ref<ParticleImage> image;
    void operator()(Particle& particle, ParticleEmitter& emitter) const;
};

// Offsets the particle from the emitter by a random point of the zone, rotated with the emitter.
struct Position {
    Zone2D zone;
    void operator()(Particle& particle, ParticleEmitter& emitter) const;
};

// Takes the velocity from a random point of the zone, rotated with the emitter.
struct Velocity {
    Zone2D zone;
    void operator()(Particle& particle, ParticleEmitter& emitter) const;
};

// Sets one number of the particle from a range.
template <double Particle::*field> struct RandomField {
    double min, max = min;
    void operator()(Particle& particle, ParticleEmitter&) const { particle.*field = Range{min, max}.draw(); }
};
using Lifetime = RandomField<&Particle::lifetime>;
using Scale = RandomField<&Particle::scale>;
using Alpha = RandomField<&Particle::alpha>;
using AbsoluteRotation = RandomField<&Particle::rotation>;
using RotationSpeed = RandomField<&Particle::spin>;

// Sets the rotation in radians, relative to the emitter's.
struct Rotation {
    double min, max = min;
    void operator()(Particle& particle, ParticleEmitter& emitter) const;
};

// Picks a colour between two. A colour without an alpha byte is opaque.
struct ColorBetween {
    Color first, second = first;
    void operator()(Particle& particle, ParticleEmitter& emitter) const;
};

// Picks one colour of a list.
struct ColorFromList {
    std::vector<Color> colors;
    void operator()(Particle& particle, ParticleEmitter& emitter) const;
};

// Applies one of several initialisers, each equally likely.
struct Choice {
    std::vector<ParticleEmitter::Initializer> options;
    void operator()(Particle& particle, ParticleEmitter& emitter) const;
};

} // namespace platform::particles
