#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// How much a thing gives to another that it runs into.
class Mass : public Component {
public:
    explicit Mass(double mass = 100) : mass(mass) {}
    double mass;
};

} // namespace game
