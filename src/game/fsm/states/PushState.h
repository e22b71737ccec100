#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Leans against a wall, or pushes an object, while the target lies beyond it.
class PushState : public CharacterState {
public:
    PushState() : CharacterState(PUSH) {}
    bool check() override { return node->wallCollider->isHit; }
    void start() override;
    void update(double time) override;
    void exit() override { node->wallCollider->isHit = node->wallCollider->isPushing = false; }
};

} // namespace game
