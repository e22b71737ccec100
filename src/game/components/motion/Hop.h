#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Marks a character that hops on the spot. Whoever wants to talk to it goes to its floor, not up into the air.
class Hop : public Component {
public:
    explicit Hop(double floor) : floor(floor) {}

    double floor; // The character's y before and after the hop.
};

} // namespace game
