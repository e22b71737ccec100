#pragma once
#include "platform/display/DisplayObject.h"
#include "platform/paint/Painter.h"
#include "platform/paint/Surface.h"

namespace platform {

struct SnapshotOptions {
    ColorTransform color = {};
    Blend blend = Blend::Normal;
    Rectangle clip = {};             // of the surface's pixels; empty: all of it
    bool smooth = true;              // pictures that are scaled
    Quality quality = Quality::Best; // Low leaves edges hard, so that colours come out exactly
};

// Draws an object as it stands now, on or off the stage, into a surface. Its own matrix, colours, visibility and mask
// stay out: the caller adds what it wants. Its filters are drawn.
void drawInto(Surface&, const DisplayObject&, const Matrix& toSurface = {}, const SnapshotOptions& = {});

} // namespace platform
