#pragma once
// The default states of a rig character. Each call returns new ones.

#include "game/fsm/FSMStateCreator.h"

namespace game {

FSMStateSet charStateSet();
FSMStateSet charTouchStateSet();
// A creature can't duck, and is steered alike on every device.
FSMStateSet creatureStateSet();

} // namespace game
