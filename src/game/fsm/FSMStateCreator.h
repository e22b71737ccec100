#pragma once
// Creates states on an entity that has an FSMControl. The components that the states read must be there already.
//
//     FSMStateCreator::createStateSet<CrabStand, CrabWalk>(*crab);

#include "game/fsm/FSMState.h"

namespace game {

// Makes the states of one machine.
using FSMStateSet = std::vector<Ref<FSMState>>;

namespace FSMStateCreator {

// Binds a state to the entity and adds it to its machine, in place of one of the same type. Returns false if the entity
// has no FSMControl.
bool addState(Entity&, const Ref<FSMState>& state, std::string_view type = {});

template <class S> Ref<S> createState(Entity& entity, std::string_view type = {}) {
    const Ref<S> state = make<S>();
    return addState(entity, state, type) ? state : nullptr;
}

template <class... S> void createStateSet(Entity& entity) { (createState<S>(entity), ...); }

// Returns new states that belong to no entity yet, for CharacterGroup::addFSM.
template <class... S> FSMStateSet stateSet() { return {make<S>()...}; }

} // namespace FSMStateCreator
} // namespace game
