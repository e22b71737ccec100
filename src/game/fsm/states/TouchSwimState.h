#pragma once
#include "game/fsm/states/PressTimer.h"
#include "game/fsm/states/SwimState.h"

namespace game {

// Swims on a touch screen, where both a tap and a hold high above the water jump out of it.
class TouchSwimState : public SwimState {
public:
    void start() override;
    void update(double time) override;

protected:
    bool jumpFromSurface(double time) override;

private:
    PressTimer press_;
};

} // namespace game
