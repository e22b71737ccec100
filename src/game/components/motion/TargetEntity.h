#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"

#include <optional>

namespace game {

// Steers an entity to where another one is: the player to the pointer, a dog to its owner.
class TargetEntity : public Component {
public:
    static constexpr double DEFAULT_MIN = 100;
    explicit TargetEntity(Spatial* target = nullptr, Point minTargetDelta = {DEFAULT_MIN, DEFAULT_MIN},
                          bool applyCameraOffset = false)
        : target(target), minTargetDelta(minTargetDelta), applyCameraOffset(applyCameraOffset) {}

    bool active = true;
    Ref<Spatial> target;
    std::optional<Point> minTargetDelta; // The distance per axis at which the target counts as reached.
    std::optional<Point> offset;         // The offset from the target's position.
    bool applyCameraOffset;              // The target's position is in screen coordinates, and `offset` is ignored.
    bool forceTarget = false;            // The value that MotionControl::forceTarget returns to when a path ends.
};

} // namespace game
