#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Stands until there is a target. In a machine with an idle state, it counts down to that meanwhile.
class StandState : public CharacterState {
public:
    StandState() : CharacterState(STAND) {}
    void start() override;
    void update(double time) override;

    Anim standAnim = Anim::Stand;

protected:
    // Leaves for the state in which the character follows its target, and returns whether there was one.
    bool setOff();

private:
    int idleCounter_ = 0;
};

} // namespace game
