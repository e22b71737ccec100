#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Moves on the ground at runSpeed or faster.
class RunState : public CharacterState {
public:
    RunState() : CharacterState(RUN) {}
    bool check() override { return speed() >= control().runSpeed; }
    void start() override;
    void update(double time) override;

    Anim runAnim = Anim::Run;
};

} // namespace game
