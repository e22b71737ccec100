#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Falls until a platform, a ladder or water stops the character.
class FallState : public CharacterState {
public:
    FallState() : CharacterState(FALL) {}
    bool check() override { return !onPlatform(); }
    void start() override;
    void update(double time) override;
};

} // namespace game
