#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "vessa/Component.h"

namespace game {

// Lets a character stroll around the point at which it stood when it got this component.
class CharacterWander : public Component {
public:
    explicit CharacterWander(double rangeX = 0, double rangeY = 0) : rangeX(rangeX), rangeY(rangeY) {}

    double rangeX, rangeY; // How far it may go to either side. It does not move on an axis whose range is 0.
    double minTimeToWait = 0.2, maxTimeToWait = 5;
    double acceleration = 400;
    bool pause = false; // It stands still, as during a dialog.

    enum State : uint8_t { WAIT, START_MOVE, MOVE, PAUSED };
    State state = WAIT;
    double remainingWaitTime = 0;
    Point home, target;
};

} // namespace game
