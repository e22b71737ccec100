#pragma once
#include "platform/paint/Sampler.h"
#include "platform/paint/gradient.h"

#include <optional>

namespace platform {

// The shader of a fill or stroke: it gives one colour, or a colour for each pixel.
class Brush {
public:
    Brush(const Fill&, const Matrix& toPixels, const ColorTransform&);

    // Returns whether every pixel has the colour `color()`.
    bool isSolid() const { return !gradient_ && !sampler_; }
    uint32_t color() const { return color_; }
    // Writes `count` premultiplied colours, starting at pixel (x, y). The brush must not be solid.
    void row(int x, int y, int count, uint32_t* out) const;

private:
    uint32_t color_ = 0; // Premultiplied.
    const Gradient* gradient_ = nullptr;
    std::unique_ptr<const ColorTable> table_;
    Matrix toGradient_;
    std::optional<Sampler> sampler_;
    ColorTransform transform_; // Applied to an image's pixels.
};

} // namespace platform
