/*
 * Spreads values from parent states to their children, one level at a time. A change marks the
 * state and its owner; propagate() then hands the value down and marks the children, which pass it
 * on when their own turn comes.
 */
#include "game/components/skin/State.h"

namespace game {

StateData::StateData(State& owner) : owner_(&owner) { invalidate(); }

void StateData::setValue(const Value& value) {
    if (value_.equals(value)) return;
    value_ = value;
    invalidate();
}

void StateData::invalidate() {
    invalid_ = true;
    if (owner_) owner_->invalidate = true;
}

void StateData::propagate() {
    if (parent_) {
        if (parent_->invalid_) return;
        value_ = parent_->value_;
    }
    for (const auto& child : children_) {
        if (!child) continue;
        // The value is written directly, so the child is marked even if it had this value already.
        child->value_ = value_;
        child->invalidate();
    }
    invalid_ = false;
}

void StateData::addChildState(StateData& child) {
    // The climb starts at this state, so it cannot become its own child either. With a above b
    // above c, c.addChildState(a) visits c, b and a, and returns.
    for (const StateData* ancestor = this; ancestor; ancestor = ancestor->parent_.get())
        if (ancestor == &child) return;
    // A child has one parent. Leaving the old list first also prevents a second entry when the
    // same link is made again.
    if (child.parent_)
        std::erase_if(child.parent_->children_, [&](const auto& other) { return other.get() == &child; });
    child.parent_ = this;
    children_.emplace_back(&child);
    child.setValue(value_);
}

Ref<StateData> State::addState(std::string_view id) {
    Ref<StateData>& state = states[id];
    if (!state) state = make<StateData>(*this);
    return state;
}

void State::setState(std::string_view id, const Value& value) {
    if (const Ref<StateData> state = getState(id)) state->setValue(value);
}

const Value& State::valueOf(std::string_view id) const {
    // It is static because the method returns a reference, which has to outlive the call.
    static const Value none;
    const Ref<StateData>* state = states.find(id);
    return state ? (*state)->value() : none;
}

} // namespace game
