#pragma once
#include "engine/engineNamespace.h"
#include "vessa/Component.h"

namespace engine {

// An offset that is added to a Spatial when it is rendered. An entity that has one is rendered every frame.
class SpatialLayer : public Component {
public:
    explicit SpatialLayer(double x = 0, double y = 0, double rotation = 0) : x(x), y(y), rotation(rotation) {}
    double x, y, rotation;
    double scaleX = 0, scaleY = 0; // Added to the scale, not multiplied with it.
};

// The first offset, which positions camera layers, balloons and tooltips.
class SpatialOffset : public SpatialLayer {
public:
    using SpatialLayer::SpatialLayer;
    double baseX = 0, baseY = 0; // A camera layer's offset before the zoom is applied.
};

// The second offset, for waves, shakes and other small motions.
class SpatialAddition : public SpatialLayer {
public:
    using SpatialLayer::SpatialLayer;
    void reset() { x = y = rotation = 0; }
};

} // namespace engine
