#pragma once
#include "game/components/motion/RotationRange.h"
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"

namespace game {

// Keeps an entity on a circle, on the side that faces the target of its TargetSpatial, as a pupil follows the pointer.
class RadiusControl : public Component {
public:
    explicit RadiusControl(int radius = 0, int centerX = 0, int centerY = 0)
        : radius(radius), center{double(centerX), double(centerY)} {}

    int radius;
    Point center;              // In scene coordinates.
    bool cameraOffset = false; // Whether the target is in screen coordinates.

    RotationRange rotationRange;
    void setRange(int min, int max) { rotationRange.set(min, max); }
};

} // namespace game
