#pragma once
// Samples an image through an affine transform, row by row, with nearest or bilinear filtering.

#include "platform/base/geometry.h"
#include "platform/paint/Pixels.h"

namespace platform {

class Sampler {
public:
    // The wrap mode. With `Nothing` the outside is transparent, so the edge fades out over one source pixel.
    enum Outside : uint8_t { Edge, Nothing, Repeat };

    // `toTarget` maps the image's pixels to the target's and must be invertible.
    Sampler(const Pixels&, const Matrix& toTarget, Outside, bool smooth);

    // Narrows the span [from, to) of target row y to the pixels whose centres lie in the image or its fading edge.
    void narrow(int y, int& from, int& to) const;
    // Writes `count` target pixels starting at (x, y), sampled at their centres.
    void row(int x, int y, int count, uint32_t* out) const;

private:
    using Fixed = int64_t; // Fixed point with 16 fractional bits.
    struct TexCoord {
        Fixed u, v;
        TexCoord operator+(TexCoord b) const { return {u + b.u, v + b.v}; }
        TexCoord operator*(int n) const { return {u * n, v * n}; }
    };
    static TexCoord fixed(Point);
    void keepInside(double start, double step, double size, double& from, double& to) const;
    uint32_t at(Fixed x, Fixed y) const;
    uint32_t bilinear(TexCoord) const;
    void minify(TexCoord, int count, uint32_t* out) const;
    void bilinearBlocks(TexCoord, int count, uint32_t* out) const;
    void bilinearTranslated(TexCoord, int count, uint32_t* out) const;

    const Pixels& picture_;
    Matrix toSource_;        // Maps the target to the image.
    TexCoord stepX_, stepY_; // The increments per target column and row.
    int columns_, rows_;     // The supersampling grid for strong minification.
    Outside outside_;
    double margin_;
    bool smooth_, inBlocks_; // Whether several pixels can be sampled at once.
};

} // namespace platform
