#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Makes an entity ease towards the pointer.
class FollowInput : public Component {
public:
    explicit FollowInput(double rate = 1) : rate(rate) {}
    double rate; // The fraction of the distance that is covered per 1/60 s.
};

} // namespace game
