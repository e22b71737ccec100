#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Moves on the ground at a speed between walkSpeed and runSpeed.
class WalkState : public CharacterState {
public:
    WalkState() : CharacterState(WALK) {}
    bool check() override { return speed() >= control().walkSpeed; }
    void start() override;
    void update(double time) override;

    Anim walkAnim = Anim::Walk;
};

} // namespace game
