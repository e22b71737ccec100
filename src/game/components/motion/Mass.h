#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// The mass that decides how momentum is shared when two objects collide.
class Mass : public Component {
public:
    explicit Mass(double mass = 100) : mass(mass) {}
    double mass;
};

} // namespace game
