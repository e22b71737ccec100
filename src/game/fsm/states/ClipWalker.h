#pragma once
#include "game/fsm/states/MovieclipState.h"

namespace game {

// The two states of an animal that is one clip and keeps within a distance of its MotionTarget. The farther it is left
// behind, the faster it walks.
struct ClipWalker {
    double distance = 200;
    double speed = 1.2;      // How much of the way it makes good in a second.
    bool facesRight = false; // How its art is drawn.

    std::vector<Ref<FSMState>> states() const;
};

} // namespace game
