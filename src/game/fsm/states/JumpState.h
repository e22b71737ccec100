#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Jumps towards a target that lies steeply above. The character leaves the ground at the animation's label "trigger".
class JumpState : public CharacterState {
public:
    JumpState() : CharacterState(JUMP) {}
    bool check() override { return hasTarget() && checkRange(); }
    // Returns whether the target is high and steep enough for a jump.
    bool checkRange() const;
    void start() override;
    void update(double time) override;

protected:
    // Returns the velocity with which the character leaves the ground.
    virtual Point takeOffVelocity(double dampener);
    // Called in each step of the rise.
    virtual void rising() {}
    // Called when the character has come down on a platform.
    virtual void touchDown() {}

private:
    enum class Stage : uint8_t { Crouching, Rising, Falling };

    bool passesLadders() const;
    void applyJumpVelocity();
    void updateCheckTrigger();
    void updateCheckLand();

    Stage stage_ = Stage::Crouching;
    bool tapped_ = false; // A press has begun it.
};

} // namespace game
