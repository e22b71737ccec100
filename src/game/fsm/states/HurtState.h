#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Tumbles away from a hazard, which has set the velocity. The player can't steer until the character has come down.
class HurtState : public CharacterState {
public:
    HurtState() : CharacterState(HURT) {}
    bool check() override { return node->hazardCollider->isHit; }
    void start() override;
    void update(double time) override;
    void exit() override;

private:
    bool inWater_ = false;
};

} // namespace game
