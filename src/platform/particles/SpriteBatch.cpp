/*
 * Collects sprites and paints them later, in the order in which they were added. `add` stores the
 * map from target pixels back to the image and the box that the sprite covers. `paint` clips each
 * box to the view, and `paintSprite` walks its rows, stepping through the image in fixed point
 * with 16 fractional bits and blending interpolated texels over the target.
 */
#include "platform/particles/SpriteBatch.h"

#include "platform/paint/simd.h"

namespace platform {

namespace {

// Narrows [from, to] to the x for which `start + x * step` lies between 0 and `limit`.
struct SpanClipper {
    double inverseStep, limit;

    // An inverse of 0 marks a step too small to divide by. Such an axis does not narrow the span
    // and is left to the test at each pixel.
    SpanClipper(double step, double limit) : inverseStep(std::abs(step) < 1e-6 ? 0 : 1 / step), limit(limit) {}
    void operator()(double start, double& from, double& to) const {
        if (inverseStep == 0) return;
        // With a start of -5, a step of 0.5 and a limit of 10, x runs from 10 to 30, and the end
        // becomes 31 as it is exclusive. A negative step swaps `a` and `b`, hence the minimum and
        // maximum.
        const double a = -start * inverseStep, b = (limit - start) * inverseStep;
        from = std::max(from, std::min(a, b));
        to = std::min(to, std::max(a, b) + 1);
    }
};

int64_t toFixed16(double value) { return int64_t(value * 65536); }

} // namespace

void SpriteBatch::clear() {
    sprites_.clear();
    boxes_.clear();
    box = {};
}

void SpriteBatch::add(const Pixels& image, const Matrix& toTarget, uint32_t tint) {
    // Sprites squashed to almost nothing are dropped, as are those with NaN in their matrix.
    if (!(std::abs(toTarget.determinant()) > 1e-4) || !toTarget.invertible()) return;
    // Outside the centres of the border pixels everything is transparent.
    const Bounds bounds = toTarget.apply(Bounds{0.5, 0.5, image.width - 0.5, image.height - 0.5});
    const PixelBox covered = pixelsAround(bounds, -0.5);
    if (covered.empty()) return;
    // The batch keeps the image's address, so the pixels must live until it is painted. The
    // half-pixel shifts make pixel centres map to texel centres: at double size, pixel 0 maps to
    // 0.5 / 2 - 0.5 = -0.25.
    sprites_.push_back({&image, Matrix::moved(-0.5, -0.5) * toTarget.inverted() * Matrix::moved(0.5, 0.5), tint});
    boxes_.push_back(covered);
    box = box | covered;
}

void SpriteBatch::paint(const PixelView& onto) const {
    for (size_t i = 0; i < boxes_.size(); ++i) {
        // Rows are compared first, which quickly skips sprites above or below the view.
        if (boxes_[i].bottom <= onto.box.top || boxes_[i].top >= onto.box.bottom) continue;
        if (const PixelBox visible = boxes_[i] & onto.box; !visible.empty())
            paintSprite(sprites_[i], onto.part(visible));
    }
}

void SpriteBatch::paintSprite(const Sprite& sprite, const PixelView& onto) {
    const Matrix& m = sprite.toImage;
    const uint32_t* const texels = sprite.image->data.data();
    const int width = sprite.image->width, height = sprite.image->height;
    // Interpolation also reads the next texel to the right and below, so positions must stay under
    // the last column and row.
    const uint64_t maxU = uint64_t(width - 1) << 16, maxV = uint64_t(height - 1) << 16;
    const int64_t stepU = toFixed16(m.a), stepV = toFixed16(m.b);
    const SpanClipper clipU(m.a, width - 1), clipV(m.b, height - 1);
    const bool rotated = m.b != 0; // A thin rotated sprite covers little of its box.
    const U16x8 tint = U16x8::ofPixel(sprite.tint), opaque = U16x8::all(255);

    for (int y = onto.box.top; y < onto.box.bottom; ++y) {
        const Point start = m.apply(Point{double(onto.box.left), double(y)});
        double from = 0, to = onto.box.width();
        if (rotated) clipU(start.x, from, to), clipV(start.y, from, to);
        if (from >= to) continue;
        uint32_t* const row = onto.at(onto.box.left, y);
        int64_t u = toFixed16(start.x) + int(from) * stepU, v = toFixed16(start.y) + int(from) * stepV;
        for (int x = int(from), end = int(to); x < end; ++x, u += stepU, v += stepV) {
            // As unsigned numbers, negative positions become huge, so one comparison checks both
            // ends. It is needed even after clipping, which rounds outwards and is skipped for
            // unrotated sprites.
            if (uint64_t(u) >= maxU || uint64_t(v) >= maxV) continue;
            const uint32_t* const top = texels + (v >> 16) * width + (u >> 16);
            // The top 8 bits of each fraction are the weights: a position of 2.5 gives texel 2 and
            // weight 128.
            const U16x8 color = faded(interpolate(top, top + width, u >> 8 & 255, v >> 8 & 255), tint);
            // Both colours are premultiplied, so the target is only scaled by 255 minus the
            // sprite's alpha before the sum.
            row[x] = (color + faded(U16x8::ofPixel(row[x]), opaque - color.alphas())).first();
        }
    }
}

} // namespace platform
