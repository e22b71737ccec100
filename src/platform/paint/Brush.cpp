/*
 * Turns a fill into premultiplied pixel colours. The constructor settles on a solid colour, a
 * gradient table or an image sampler, and row then writes a run of pixels from the latter two. A
 * picture that cannot be drawn leaves a solid, transparent brush.
 */
#include "platform/paint/Brush.h"

#include "platform/paint/pixelMath.h"

#include <cassert>

namespace platform {

Brush::Brush(const Fill& fill, const Matrix& toPixels, const ColorTransform& transform) : transform_(transform) {
    const Matrix matrix = toPixels * fill.matrix;
    if (fill.kind == Fill::Solid) {
        color_ = premultiplied(transformed(fill.color, transform));
    } else if (fill.kind == Fill::Shaded && fill.gradient) {
        table_ = std::make_unique<const ColorTable>(colorTable(*fill.gradient, transform));
        // A gradient squeezed flat by a singular matrix is drawn in its last colour.
        color_ = table_->back();
        if (!matrix.invertible()) return;
        // This is a plain pointer, so the fill's gradient must outlive the brush.
        gradient_ = fill.gradient.get();
        toGradient_ = matrix.inverted();
    } else if (fill.kind == Fill::Picture && fill.picture && !fill.picture->data.empty() && matrix.invertible()) {
        sampler_.emplace(*fill.picture, matrix, fill.repeats ? Sampler::Repeat : Sampler::Edge, fill.smooth);
    }
}

void Brush::row(int x, int y, int count, uint32_t* out) const {
    assert(!isSolid());
    if (gradient_) {
        // Colours are taken at pixel centres, and (a, b) is the step in gradient space from one
        // pixel to the next.
        const Point at = toGradient_.apply(Point{x + 0.5, y + 0.5});
        gradientRow(*gradient_, *table_, at, {toGradient_.a, toGradient_.b}, count, out);
        return;
    }
    sampler_->row(x, y, count, out);
    if (!transform_.plain())
        for (int i = 0; i < count; ++i) out[i] = premultiplied(transformed(straight(out[i]), transform_));
}

} // namespace platform
