#pragma once
#include "platform/paint/DrawList.h"
#include "platform/particles/ParticleRenderer.h"

namespace platform {

// Paints particles into a bitmap that covers a rectangle of its container, one pixel per unit. Nothing shows outside
// that rectangle.
class BitmapParticleRenderer : public ParticleRenderer {
public:
    explicit BitmapParticleRenderer(const Rectangle& canvas, bool smooth = false);

    void draw(DrawList& list, const Matrix& toTarget, const ColorTransform& color) const override;

protected:
    Bounds measure(bool strokes) const override;

private:
    Point origin_;
    std::shared_ptr<Pixels> pixels_;
    bool smooth_;
    mutable DrawList content_;
    mutable uint64_t paintedRevision_ = 0;
};

} // namespace platform
