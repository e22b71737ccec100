/*
 * Keeps a list of states and drives the current one. Changing state only exits the old one and
 * sets startPending_; run() later announces the new state, starts it and updates it. The loop in
 * run() repeats while that flag keeps being set, so a chain of changes settles within one step.
 */
#include "game/fsm/FSMControl.h"

#include "engine/util/DataUtils.h"
#include "engine/util/entityLookup.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game {

void FSMControl::setActive(bool active) {
    // Only a change from off to on restarts the state; repeating true does nothing.
    if (active && !active_) startPending_ = true;
    active_ = active;
}

void FSMControl::setState(std::string_view type) {
    FSMState* next = getState(type);
    // Asking for the current state again neither exits nor restarts it.
    if (!next || next == current_.get()) return;
    if (current_) current_->exit();
    current_ = next;
    startPending_ = true;
}

void FSMControl::addState(const Ref<FSMState>& state, std::string_view type) {
    if (DataUtils::validString(type)) state->type = type;
    if (const auto old = find(state->type); old != states_.end()) states_[old - states_.begin()] = state;
    else states_.push_back(state);
}

FSMState* FSMControl::getState(std::string_view type) const {
    // The current state is looked at first because addState may have replaced it in the list while
    // it still runs.
    if (current_ && current_->type == type) return current_;
    const auto found = find(type);
    return found != states_.end() ? found->get() : nullptr;
}

void FSMControl::removeState(std::string_view type) {
    const auto found = find(type);
    if (found == states_.end()) return;
    // The state is dropped without a call to exit().
    if (found->get() == current_.get()) current_ = nullptr;
    (*found)->destroy();
    states_.erase(found);
}

void FSMControl::removeAll() {
    current_ = nullptr;
    // The list is emptied before the first destroy(), so a state that calls back finds no
    // half-destroyed neighbours.
    for (const Ref<FSMState>& state : std::exchange(states_, {})) state->destroy();
}

bool FSMControl::check(std::string_view type) const {
    FSMState* state = getState(type);
    return state && state->check();
}

void FSMControl::run(Entity& entity, double time) {
    constexpr int maxChangesPerStep = 16;
    for (int changes = 0; active_ && current_; ++changes) {
        // Passes 0 to 16 run; the next one gives up until the following step.
        if (changes > maxChangesPerStep) {
            trace("Error :: FSMSystem : the states of {} change in a circle", getIdName(&entity));
            return;
        }
        if (startPending_) {
            stateChange.dispatch(current_->type, entity);
            // If a listener switches the machine off, startPending_ stays set and the state is
            // announced again later.
            if (!active_ || !current_) return;
            // Cleared before start(), so that a setState() made inside start() is noticed below.
            startPending_ = false;
            current_->start();
            if (startPending_ || !current_) continue;
        }
        current_->update(time);
        if (!startPending_) return;
    }
}

// The states' nodes keep this component alive, so the cycle must be broken here.
void FSMControl::destroy() {
    stateChange.removeAll();
    removeAll();
}

std::vector<Ref<FSMState>>::const_iterator FSMControl::find(std::string_view type) const {
    return std::ranges::find_if(states_, [&](const Ref<FSMState>& state) { return state->type == type; });
}

} // namespace game
