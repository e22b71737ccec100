#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Passes the time with a random animation after a long stand. It is in no default set; a scene may add it.
class IdleState : public CharacterState {
public:
    IdleState() : CharacterState(IDLE) {}
    void init(std::vector<Anim> animations, int delayBase, int delayRange);
    // Returns for how many motion steps the character stands before it gets bored.
    int getDelay() const;
    void start() override;
    void update(double time) override;

    int delayBase = 300, delayRange = 200;
    std::vector<Anim> idleAnimations{Anim::Disco, Anim::LeprechanJig, Anim::RobotDance, Anim::Wave, Anim::Think};

private:
    Anim current_ = Anim::None;
};

} // namespace game
