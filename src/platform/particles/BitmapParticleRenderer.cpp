/*
 * Paints the particles into a bitmap of its own and puts only that bitmap on the draw list, as a
 * picture. The bitmap is repainted when the revision differs from the one painted last.
 */
#include "platform/particles/BitmapParticleRenderer.h"

#include "platform/paint/Painter.h"
#include "platform/paint/Surface.h"

namespace platform {

BitmapParticleRenderer::BitmapParticleRenderer(const Rectangle& canvas, bool smooth)
    : origin_{canvas.x, canvas.y},
      pixels_(make<Surface>(toPixel(canvas.width), toPixel(canvas.height), true, 0)->pixels()),
      smooth_(smooth) {}

Bounds BitmapParticleRenderer::measure(bool) const {
    // The size comes from the bitmap, whose sides are whole pixels, not from the canvas.
    return {origin_.x, origin_.y, origin_.x + pixels_->width, origin_.y + pixels_->height};
}

void BitmapParticleRenderer::draw(DrawList& list, const Matrix& toTarget, const ColorTransform& color) const {
    if (const uint64_t current = revision(); std::exchange(paintedRevision_, current) != current) {
        // Dropping the old commands first also releases the base class's sprite batch, so that it
        // can be reused.
        content_.commands.clear();
        // No colour transform is applied here, since the picture command carries it.
        ParticleRenderer::draw(content_, Matrix::moved(-origin_.x, -origin_.y), {});
        std::ranges::fill(pixels_->data, 0);
        paintOnce(content_, *pixels_);
    }
    list.commands.push_back({.kind = DrawList::Kind::Picture,
                             .smooth = smooth_,
                             .matrix = toTarget * Matrix::moved(origin_.x, origin_.y),
                             .color = color,
                             .picture = pixels_,
                             .pictureRevision = paintedRevision_});
}

} // namespace platform
