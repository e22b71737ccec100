#pragma once
#include "engine/engineNamespace.h"
#include "vessa/Component.h"

namespace engine {

// What is added to a Spatial on its way to the screen. An entity with a layer is written every frame.
class SpatialLayer : public Component {
public:
    explicit SpatialLayer(double x = 0, double y = 0, double rotation = 0) : x(x), y(y), rotation(rotation) {}
    double x, y, rotation;
    double scaleX = 0, scaleY = 0; // added to the scale, too
};

// The first layer: places of camera layers, balloons and tooltips.
class SpatialOffset : public SpatialLayer {
public:
    using SpatialLayer::SpatialLayer;
    double baseX = 0, baseY = 0; // of a camera layer: from which the offset is worked out anew while zooming
};

// The second: waves, shakes and other small motions.
class SpatialAddition : public SpatialLayer {
public:
    using SpatialLayer::SpatialLayer;
    void reset() { x = y = rotation = 0; }
};

} // namespace engine
