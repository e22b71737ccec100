#pragma once
#include "game/fsm/states/LandState.h"
#include "game/fsm/states/PressTimer.h"

namespace game {

// Lands on a touch screen, where a tap cuts the landing short: whoever stands up carries it out.
class TouchLandState : public LandState {
public:
    void start() override;
    void update(double time) override;

private:
    PressTimer press_;
};

} // namespace game
