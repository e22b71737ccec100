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
    std::optional<Point> minTargetDelta; // near enough
    std::optional<Point> offset;         // from the target
    bool applyCameraOffset;              // the target's place is one on the screen; the offset doesn't count
    bool forceTarget = false;            // what holds for the MotionControl when a path has ended
};

} // namespace game
