#pragma once
#include "platform/display/DisplayObject.h"
#include "platform/paint/Surface.h"

namespace platform {

// Displays a surface.
class Bitmap : public DisplayObject {
public:
    explicit Bitmap(Ref<Surface> = nullptr, bool smooth = true);
    const Ref<Surface>& surface() const { return surface_; }
    virtual void setSurface(Ref<Surface>);
    virtual void destroy(); // Releases its claim on the surface.
    bool smooth() const { return smooth_; }
    void setSmooth(bool);

    void draw(DrawList&, const Matrix&, const ColorTransform&) const override;

protected:
    Bounds measure(bool strokes) const override;
    bool containsLocal(Point) const override;

private:
    Ref<Surface> surface_;
    mutable uint64_t drawnRevision_ = 0; // Surfaces do not notify, so `draw` compares revisions.
    bool smooth_;
};

} // namespace platform
