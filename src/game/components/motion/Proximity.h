#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "vessa/Entity.h"

#include <string>

namespace game {

// Tells when an entity comes near a spot. One that is there from the beginning has just come.
class Proximity : public Component {
public:
    Proximity(double threshold, Spatial* hotSpot);

    Signal<Entity&> entered, exited;
    bool isInside = false;

    std::string id; // for whoever made it
    int threshold;  // the square's side, or the circle's radius
    Ref<Spatial> hotSpot;
    enum Shape : uint8_t { SQUARE, CIRCLE } shape = SQUARE;

    bool contains(Point) const;
};

} // namespace game
