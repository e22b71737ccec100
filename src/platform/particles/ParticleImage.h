#pragma once
#include "platform/display/DisplayObject.h"
#include "platform/paint/Pixels.h"

#include <array>

namespace platform {

// What a particle looks like. All particles that use it share its mipmaps, which are rasterised on first use.
class ParticleImage : public Object {
public:
    // The source's origin is put at the particle's position. The source must not change afterwards.
    explicit ParticleImage(DisplayObject* source = nullptr) { setSource(source); }
    // Replaces the source, as when a file has finished loading. Particles without one are invisible.
    void setSource(DisplayObject* source);

    // One rasterisation of the source, with a transparent border of at least one pixel.
    struct Mipmap {
        std::shared_ptr<Pixels> pixels;
        Matrix toSource; // Maps the pixels to the source's local space.
    };
    // Returns the smallest mipmap that is sharp at `scale` pixels per unit, or null if the image is empty.
    const Mipmap* mipmap(double scale) const;
    // Returns the distance from the origin within which the whole image lies.
    double radius() const { return radius_; }
    Ref<DisplayObject> createBitmap() const;

private:
    static constexpr int minLevel = -4, maxLevel = 3; // The mipmaps' scales are 2 to these powers.

    Ref<DisplayObject> source_;
    double radius_ = 0;
    mutable std::array<Mipmap, maxLevel - minLevel + 1> mipmaps_;
};

// The built-in images. Those with a direction point along the positive x axis.
namespace particles {

Ref<ParticleImage> dot(double radius, Color color = 0xFFFFFF);
// A circle that fades from its centre to its edge.
Ref<ParticleImage> radialDot(double radius, Color color = 0xFFFFFF);
// A circle with a soft edge.
Ref<ParticleImage> blob(double radius, Color color = 0xFFFFFF);
// A drop whose round head has this radius, with its tail behind it.
Ref<ParticleImage> droplet(double radius, Color color = 0xFFFFFF);
Ref<ParticleImage> line(double length, Color color = 0xFFFFFF);
// A star with five points.
Ref<ParticleImage> star(double radius, Color color = 0xFFFFFF);
Ref<ParticleImage> confetti(double size, Color color = 0xFFFFFF);
// A picture, centred on the particle.
Ref<ParticleImage> picture(std::shared_ptr<Pixels> pixels);

} // namespace particles

} // namespace platform
