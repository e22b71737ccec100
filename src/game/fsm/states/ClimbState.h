#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Holds on to a ladder or a rope, and climbs it up or down.
class ClimbState : public CharacterState {
public:
    ClimbState() : CharacterState(CLIMB) {}
    bool check() override { return node->climbCollider->isHit; }
    void start() override;
    void update(double time) override;
};

} // namespace game
