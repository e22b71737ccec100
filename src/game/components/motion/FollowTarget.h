#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"

#include <optional>

namespace game {

// Goes where another thing goes.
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
    double rate;                               // 1: it is always there; else it eases
    bool x = true, y = true, rotation = false; // what follows

    std::optional<Point> offset; // from the target
    bool applyCameraOffset;      // the target's place is one on the screen
    bool accountForRotation;     // the offset turns with the target
    bool allowXFlip;             // it changes sides with the target: ahead of one that faces right
    double rotationOffSet = 0;   // counts where there is an offset

    bool isTargetReached = false; // while easing, of what follows last
    Signal<> reachSignal;
};

} // namespace game
