#pragma once
#include "platform/display/DisplayObject.h"
#include "platform/paint/Painter.h"
#include "platform/paint/Surface.h"

namespace platform {

struct SnapshotOptions {
    ColorTransform color = {};
    Blend blend = Blend::Normal;
    Rectangle clip = {};             // In the surface's pixels; empty means no clipping.
    bool smooth = true;              // Whether scaled images are filtered bilinearly.
    Quality quality = Quality::Best; // Low turns anti-aliasing off, so colours stay exact.
};

// Renders an object, on or off the stage, into a surface. Its filters apply; its own matrix, colour transform,
// visibility and mask do not.
void drawInto(Surface&, const DisplayObject&, const Matrix& toSurface = {}, const SnapshotOptions& = {});

} // namespace platform
