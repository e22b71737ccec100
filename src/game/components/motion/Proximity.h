#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/particles/Zone2D.h"
#include "vessa/Entity.h"

#include <optional>
#include <string>

namespace game {

// Signals when an entity enters or leaves the area around a hot spot. An entity that starts inside counts as entering.
class Proximity : public Component {
public:
    Proximity(double threshold, Spatial* hotSpot);

    Signal<Entity&> entered, exited;
    bool isInside = false;

    std::string id; // A tag for the owner's own use.
    int threshold;  // The side of the square, or the radius of the circle.
    Ref<Spatial> hotSpot;
    enum Shape : uint8_t { SQUARE, CIRCLE, ZONE } shape = SQUARE;
    std::optional<Zone2D> zone2D; // The area when the shape is ZONE, which needs no hot spot.

    bool contains(Point position) const;
};

} // namespace game
