#pragma once
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/engineNamespace.h"

namespace engine {

// What an entity keeps its eye on: the camera, an arrow, a wire. It moves nothing by itself.
class TargetSpatial : public Component {
public:
    explicit TargetSpatial(Spatial* target = nullptr) : target(target) {}
    void destroy() override {
        target = nullptr;
        addition = nullptr;
    }

    Ref<Spatial> target;
    Ref<SpatialAddition> addition; // to be added to the place
};

} // namespace engine
