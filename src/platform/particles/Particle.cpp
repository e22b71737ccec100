/*
 * Creates a particle's container on first request, holding the image it has by then.
 */
#include "platform/particles/Particle.h"

#include "platform/particles/ParticleImage.h"

namespace platform {

Container& Particle::container() {
    if (!display) {
        display = make<Container>();
        if (image) display->add(image->createBitmap().get());
    }
    return *display;
}

} // namespace platform
