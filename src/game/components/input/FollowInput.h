#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Eases after the pointer.
class FollowInput : public Component {
public:
    explicit FollowInput(double rate = 1) : rate(rate) {}
    double rate; // of the way in a 60th of a second
};

} // namespace game
