#pragma once
#include "game/fsm/states/JumpState.h"

namespace game {

// Jumps on a touch screen: a ballistic throw through the touched point, which stops dead where it lands.
class TouchJumpState : public JumpState {
public:
    // The last touched point counts even after the finger has lifted, unless a story or an errand came in between.
    bool check() override { return (hasTarget() || node->motionControl->steeredByPress) && checkRange(); }

protected:
    Point takeOffVelocity(double dampener) override;
    void rising() override;
    void touchDown() override;

private:
    double launchSpeed(double distance, double height) const;

    bool aimed_ = false; // The player has not steered since the take-off.
};

} // namespace game
