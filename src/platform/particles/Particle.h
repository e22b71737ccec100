#pragma once
#include "platform/display/Container.h"

namespace platform {

class ParticleImage;

// One live particle. Positions are in the coordinates of the renderer's container, and angles are in radians.
struct Particle {
    Point position, velocity;
    double rotation = 0, spin = 0;
    double scale = 1, alpha = 1;
    double age = 0, lifetime = 0; // In seconds.
    double energy = 1;            // The Age action takes this from 1 to 0 over the lifetime.
    Color color = 0xFFFFFFFF;     // Multiplies the image's colours.
    bool dead = false;

    const ParticleImage* image = nullptr; // The emitter keeps it alive.
    Ref<Container> display;               // Null until `container()` is called.

    // Gives the particle a display object of its own, holding its image, and returns it. The renderer keeps it at the
    // particle's position. This is for actions that draw, such as a firework's trail; it costs far more than an image.
    Container& container();
};

} // namespace platform
