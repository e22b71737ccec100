#pragma once
#include "game/fsm/states/CharacterState.h"
#include "game/fsm/states/PressTimer.h"

namespace game {

// Holds on to a ladder or a rope, and climbs it up or down: for as long as the pointer is held, or after a tap to the
// end that was tapped.
class ClimbState : public CharacterState {
public:
    ClimbState() : CharacterState(CLIMB) {}
    bool check() override { return node->climbCollider->isHit; }
    void start() override;
    void update(double time) override;

private:
    PressTimer press_;
    int grips_ = 0; // During one climb after a tap.
};

} // namespace game
