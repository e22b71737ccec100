#pragma once
#include "engine/components/Spatial.h"
#include "engine/engineNamespace.h"

namespace engine {

// The home position to which an entity can be reset.
class OriginPoint : public Component {
public:
    explicit OriginPoint(double x = 0, double y = 0, double rotation = 0) : x(x), y(y), rotation(rotation) {}
    double x, y, rotation;

    void applyToSpatial(Spatial& spatial, bool withRotation = false) const {
        spatial.x = x;
        spatial.y = y;
        if (withRotation) spatial.rotation = rotation;
    }
};

} // namespace engine
