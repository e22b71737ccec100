#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Swims or treads water at the surface. The animation changes only at the end of a stroke.
class SwimState : public CharacterState {
public:
    SwimState() : CharacterState(SWIM) {}
    bool check() override { return inWater(); }
    void start() override;
    void update(double time) override;

protected:
    // Jumps out of the water if the player asks for that, and returns whether it did.
    virtual bool jumpFromSurface(double time);

private:
    void setStroke(bool swimming);
    void transitionToPlatform();

    bool swimming_ = false;
};

} // namespace game
