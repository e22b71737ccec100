#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Comes down on a platform or in water. A spin is finished first.
class LandState : public CharacterState {
public:
    LandState() : CharacterState(LAND) {}
    void start() override;
    void update(double time) override;

protected:
    // The part of start() that follows when the character does not duck, run or walk on at once.
    void beginLanding();
    virtual void updateSpin();
    void updateAnimEnd();
    // Plays a landing, at whose end the character stands or swims.
    void playLanding(Anim animation);

private:
    bool spinning_ = false;
};

} // namespace game
