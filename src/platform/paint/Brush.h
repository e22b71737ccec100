#pragma once
#include "platform/paint/Sampler.h"
#include "platform/paint/gradient.h"

#include <optional>

namespace platform {

// What a fill or line is painted with: one colour, or a colour for each pixel.
class Brush {
public:
    Brush(const Fill&, const Matrix& toPixels, const ColorTransform&);

    bool plain() const { return !gradient_ && !sampler_; }
    uint32_t color() const { return color_; }
    void row(int x, int y, int count, uint32_t* out) const;

private:
    uint32_t color_ = 0; // premultiplied
    const Gradient* gradient_ = nullptr;
    std::unique_ptr<const ColorTable> table_;
    Matrix toGradient_;
    std::optional<Sampler> sampler_;
    ColorTransform transform_; // of a picture
};

} // namespace platform
