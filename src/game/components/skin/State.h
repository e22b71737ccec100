#pragma once
// The named settings of a skin part, such as "gender" and "eyeState". A state may pass its value on to states of other
// parts; the AnimationStateSystem does that.

#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/data/Value.h"
#include "vessa/Entity.h"

namespace game {

class State;

class StateData : public Object {
public:
    explicit StateData(State& owner);

    const Value& value() const { return value_; }
    // A loosely equal value changes nothing.
    void setValue(const Value& value);

    bool invalid() const { return invalid_; }
    // Marks the value as not yet passed on.
    void invalidate();
    // Takes the parent's value and passes it on to the children, or waits while the parent has yet to do so.
    void propagate();
    // Makes the child take its value from this state, now and later. A link that would close a cycle is refused.
    void addChildState(StateData& child);

private:
    Weak<State> owner_;
    Weak<StateData> parent_;
    std::vector<Weak<StateData>> children_;
    Value value_;
    bool invalid_ = true;
};

class State : public Component {
public:
    Map<Ref<StateData>> states;
    bool invalidate = false;        // A state has yet to be passed on.
    bool hasChanged = false;        // The states settled in the last step.
    Signal<Entity&> updateComplete; // Dispatched one step after that.

    // Returns the state with this id, which is created if it is missing.
    Ref<StateData> addState(std::string_view id);
    // An unknown id is ignored.
    void setState(std::string_view id, const Value& value);
    [[nodiscard]] Ref<StateData> getState(std::string_view id) const { return states[id]; }
    // Returns none for an unknown id.
    [[nodiscard]] const Value& valueOf(std::string_view id) const;
};

} // namespace game
