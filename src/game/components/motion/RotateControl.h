#pragma once
#include "engine/components/Spatial.h"
#include "game/components/motion/RotationRange.h"
#include "game/gameNamespace.h"

namespace game {

// Aims an entity at the target of its TargetSpatial, in whole degrees.
class RotateControl : public Component {
public:
    Ref<Spatial> origin;            // The angle is measured from here, or from the entity itself if this is null.
    bool targetInLocal = true;      // Whether the target is in screen coordinates, as the pointer is.
    bool originInLocal = false;     // Whether the origin is in screen coordinates instead.
    bool fromTargetToOrigin = true; // If false, the entity points away from the target.

    RotationRange rotationRange;
    void setRange(int min, int max) { rotationRange.set(min, max); }
    double manualTargetRotation = notGiven; // Replaces the angle to the target, and ignores the range.

    double velocity = notGiven; // Limits the turning speed, in degrees per second.
    double ease = notGiven;     // Without a velocity, the fraction of the remaining angle that each step turns.

    bool lock = false;                   // While this is set, the entity is left alone.
    bool syncHorizontalFlipping = false; // Mirrors the entity while its parent points to the left.
};

} // namespace game
