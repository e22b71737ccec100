#pragma once
#include "game/gameNamespace.h"
#include "platform/data/numbers.h"

#include <string>
#include <vector>

namespace game {

// One entry of a character variant's "springConfig.xml": which joint springs behind which, and how.
struct SpringData {
    std::string joint, leader;
    double spring = notGiven, damp = notGiven, rotateRatio = notGiven;
    bool rotateByVelocity = false, rotateByLeader = false;
    int offsetX = 0, offsetY = 0;
};

// The springs of one variant, in file order.
struct SpringSet {
    std::vector<SpringData> springs;
};

} // namespace game
