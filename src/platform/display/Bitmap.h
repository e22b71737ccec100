#pragma once
#include "platform/display/DisplayObject.h"
#include "platform/paint/Surface.h"

namespace platform {

// Shows a surface, which can be exchanged in place.
class Bitmap : public DisplayObject {
public:
    explicit Bitmap(Ref<Surface> = nullptr, bool smooth = true);
    const Ref<Surface>& surface() const { return surface_; }
    virtual void setSurface(Ref<Surface>);
    virtual void destroy(); // gives back its pixels
    bool smooth() const { return smooth_; }
    void setSmooth(bool);

    void draw(DrawList&, const Matrix&, const ColorTransform&) const override;

protected:
    Bounds measure(bool lines) const override;
    bool containsOwn(Point) const override;

private:
    Ref<Surface> surface_;
    mutable uint64_t drawnLook_ = 0; // of the surface, which changes without telling
    bool smooth_;
};

} // namespace platform
