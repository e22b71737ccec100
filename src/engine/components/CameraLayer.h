#pragma once
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/engineNamespace.h"
#include "vessa/Component.h"

namespace engine {

// A parallax layer. At rate 1 it scrolls with the camera, like the ground; at rate 0 it stands still, like the sky.
class CameraLayer : public Component {
public:
    explicit CameraLayer(double rate = 0, Point size = {}) : rate(rate), size(size) {}
    double rate;
    Point size; // Non-zero for a layer that is scaled with the zoom so that it always covers the view.

    // Applies the zoom, which moves and scales a layer in proportion to its rate.
    void adjustForZoom(Spatial&, SpatialOffset&, double cameraScale, Point viewport) const;
};

// Makes a layer repeat endlessly: it jumps by the wrap distance when it has left the view.
class SpatialWrap : public Component {
public:
    SpatialWrap(int wrapX, int wrapY) : wrapX(wrapX), wrapY(wrapY) {}
    int wrapX, wrapY;
    double x = 0, y = 0; // The accumulated jump.
};

} // namespace engine
