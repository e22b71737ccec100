#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace game {

// Makes an entity track the position, and optionally the rotation, of another one.
class FollowTarget : public Component {
public:
    explicit FollowTarget(Spatial* target = nullptr, double rate = 1, bool applyCameraOffset = false,
                          bool accountForRotation = false, bool allowXFlip = false)
        : target(target),
          rate(rate),
          applyCameraOffset(applyCameraOffset),
          accountForRotation(accountForRotation),
          allowXFlip(allowXFlip) {}

    Ref<Spatial> target;
    double rate; // A rate of 1 copies the target; a lower rate eases towards it.
    bool x = true, y = true, rotation = false, scaleX = false, scaleY = false; // The properties that follow.
    // Sets those flags from a data file's names. "scale" stands for both axes, and an empty list for x and y.
    void setProperties(const std::vector<std::string>& names) {
        const auto has = [&](const char* name) { return std::ranges::count(names, name) > 0; };
        x = names.empty() || has("x");
        y = names.empty() || has("y");
        rotation = has("rotation");
        scaleX = has("scale") || has("scaleX");
        scaleY = has("scale") || has("scaleY");
    }

    std::optional<Point> offset; // The offset from the target's position.
    bool applyCameraOffset;      // The target's position is in screen coordinates.
    bool accountForRotation;     // The offset rotates with the target.
    bool allowXFlip; // The offset is mirrored with the target, so that it stays ahead of one that faces right.
    double rotationOffSet = 0; // Added to the rotation, but only when there is an offset.

    bool keepsAwake = false;    // The entity slept off screen before, and will again.
    bool isTargetReached = false; // True once an easing follower has caught up.
    Signal<> reachSignal;
};

} // namespace game
