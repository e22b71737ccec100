#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Brakes after a run, until the character has stopped or turned round.
class SkidState : public CharacterState {
public:
    SkidState() : CharacterState(SKID) {}
    void start() override;
    void update(double time) override;

protected:
    // Ground with a friction of its own ends the skid by braking; on other ground the animation's end does.
    void standWhenStopped();

private:
    bool facedLeft_ = true;
};

} // namespace game
