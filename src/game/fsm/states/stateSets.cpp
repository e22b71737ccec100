/*
 * Builds the three default state sets from one shared list of seven classes, to which each
 * function adds its own. The touch set takes touch versions of jump, land, skid, stand and swim,
 * while the creature set takes the plain ones and leaves out ducking.
 */
#include "game/fsm/states/stateSets.h"

#include "game/fsm/states/ClimbState.h"
#include "game/fsm/states/DiveState.h"
#include "game/fsm/states/DuckState.h"
#include "game/fsm/states/FallState.h"
#include "game/fsm/states/HurtState.h"
#include "game/fsm/states/LandState.h"
#include "game/fsm/states/PushState.h"
#include "game/fsm/states/RunState.h"
#include "game/fsm/states/TouchJumpState.h"
#include "game/fsm/states/TouchLandState.h"
#include "game/fsm/states/TouchSkidState.h"
#include "game/fsm/states/TouchStandState.h"
#include "game/fsm/states/TouchSwimState.h"
#include "game/fsm/states/WalkState.h"

namespace game {

// A class listed here reaches characters and creatures alike, so one that varies by device belongs
// in the callers' lists.
template <class... Own> static FSMStateSet commonStatesAnd() {
    return FSMStateCreator::stateSet<ClimbState, DiveState, FallState, HurtState, PushState, RunState, WalkState,
                                     Own...>();
}

FSMStateSet charStateSet() {
    return commonStatesAnd<DuckState, JumpState, LandState, SkidState, StandState, SwimState>();
}

FSMStateSet charTouchStateSet() {
    return commonStatesAnd<DuckState, TouchJumpState, TouchLandState, TouchSkidState, TouchStandState,
                           TouchSwimState>();
}

FSMStateSet creatureStateSet() { return commonStatesAnd<JumpState, LandState, SkidState, StandState, SwimState>(); }

} // namespace game
