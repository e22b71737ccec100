/*
 * Binds a state to its entity's components before the machine receives it, so that it can be run
 * right away.
 */
#include "game/fsm/FSMStateCreator.h"

#include "game/fsm/FSMControl.h"

namespace game::FSMStateCreator {

bool addState(Entity& entity, const Ref<FSMState>& state, std::string_view type) {
    const Ref<FSMControl> machine = entity.get<FSMControl>();
    if (!machine) return false;
    state->setNode(entity);
    machine->addState(state, type);
    return true;
}

} // namespace game::FSMStateCreator
