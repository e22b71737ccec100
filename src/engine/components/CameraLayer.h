#pragma once
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/engineNamespace.h"
#include "vessa/Component.h"

namespace engine {

// Art that moves with the camera: all the way at rate 1, like the ground; not at all at 0, like the sky.
class CameraLayer : public Component {
public:
    explicit CameraLayer(double rate = 0, Point size = {}) : rate(rate), size(size) {}
    double rate;
    Point size; // of one that is scaled with the zoom, so that it covers what is seen; else nothing

    // The slower a layer, the less the zoom moves and scales it.
    void adjustForZoom(Spatial&, SpatialOffset&, double cameraScale, Point viewport) const;
};

// Lets a layer repeat without end: it jumps on by so much when it has left the view.
class SpatialWrap : public Component {
public:
    SpatialWrap(int wrapX, int wrapY) : wrapX(wrapX), wrapY(wrapY) {}
    int wrapX, wrapY;
    double x = 0, y = 0; // how far it has jumped
};

} // namespace engine
