#pragma once
// A finite state machine as a component. It holds at most one state of each type; the FSMSystem runs the current one.
//
//     FSMControl* machine = crab->add<FSMControl>();
//     crab->add<FSMMaster>();
//     FSMStateCreator::createStateSet<CrabStand, CrabWalk>(*crab);
//     machine->setState("stand");

#include "game/fsm/FSMState.h"
#include "platform/base/Signal.h"
#include "vessa/Component.h"

namespace game {

class FSMControl : public Component {
public:
    // An inactive machine is frozen. Switching it on again restarts the current state.
    bool active() const { return active_; }
    void setActive(bool active);

    // Returns the current state, or null before the first setState().
    FSMState* state() const { return current_; }
    // Returns the current state's type, or "" if there is none.
    std::string_view stateType() const { return current_ ? std::string_view(current_->type) : ""; }
    // Exits the current state at once; the new one starts when the machine next runs. An unknown type is ignored.
    void setState(std::string_view type);

    // Adds a state, or replaces the one of the same type. A replaced state that is current stays so until it is left.
    void addState(const Ref<FSMState>& state, std::string_view type = {});
    FSMState* getState(std::string_view type) const;
    bool hasType(std::string_view type) const { return find(type) != states_.end(); }
    void removeState(std::string_view type);
    void removeAll();

    // Returns whether a transition into the state of that type applies now; false if the machine has no such state.
    bool check(std::string_view type) const;

    // Dispatched with the state's type directly before it starts. A listener may switch the machine off.
    Signal<const std::string&, Entity&> stateChange;

    // Runs one step. A state that changes the state hands over within the same step.
    void run(Entity& entity, double time);
    void destroy() override;

private:
    std::vector<Ref<FSMState>>::const_iterator find(std::string_view type) const;

    std::vector<Ref<FSMState>> states_;
    Ref<FSMState> current_;
    bool active_ = true;
    bool startPending_ = false;
};

// Marks the entity on which the machine runs, since several entities may share one FSMControl.
class FSMMaster : public Component {};

} // namespace game
