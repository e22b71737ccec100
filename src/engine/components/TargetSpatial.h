#pragma once
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/engineNamespace.h"

namespace engine {

// The target of a camera, an arrow or a wire. The component moves nothing by itself.
class TargetSpatial : public Component {
public:
    explicit TargetSpatial(Spatial* target = nullptr) : target(target) {}
    void destroy() override {
        target = nullptr;
        addition = nullptr;
    }

    Ref<Spatial> target;
    Ref<SpatialAddition> addition; // An optional offset that is added to the target's position.
};

} // namespace engine
