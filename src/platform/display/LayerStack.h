#pragma once
#include "platform/display/Container.h"

namespace platform {

// Holds the layers of a scene that scrolls. Each is drawn as if its origin lay on a whole pixel, so what rests in it
// keeps its pixels, and is copied instead of being resampled for every frame.
class LayerStack final : public Container {
public:
    bool scrolls = false; // Without a camera the children move by themselves, and are drawn where they are.

    void draw(DrawList&, const Matrix&, const ColorTransform&) const override;

private:
    mutable double drawnScale_ = 0;
};

} // namespace platform
