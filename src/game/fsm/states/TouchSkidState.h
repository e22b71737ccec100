#pragma once
#include "game/fsm/states/SkidState.h"

namespace game {

// Skids on a touch screen, where any new target ends the skid.
class TouchSkidState : public SkidState {
public:
    void update(double time) override;
};

} // namespace game
