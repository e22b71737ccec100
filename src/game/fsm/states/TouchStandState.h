#pragma once
#include "game/fsm/states/PressTimer.h"
#include "game/fsm/states/StandState.h"

namespace game {

// Stands on a touch screen: a tap jumps to the tapped point, and a hold sets off towards the finger.
class TouchStandState : public StandState {
public:
    void start() override;
    void update(double time) override;

private:
    void jumpToTap();
    bool tapIsOnCharacter() const;

    PressTimer press_;
};

} // namespace game
