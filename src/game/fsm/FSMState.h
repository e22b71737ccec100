#pragma once
#include "game/gameNamespace.h"
#include "vessa/OwnNode.h"

#include <optional>
#include <string>

namespace game {

// One state of an entity's state machine (FSMControl). States are created once and reused for every visit.
class FSMState : public Object {
public:
    explicit FSMState(std::string_view type = {}) : type(type) {}

    // The name under which the machine holds the state, such as "walk".
    std::string type;

    // Binds the state to the components that the entity has now.
    virtual void setNode(Entity&) {}
    // Called when the state has become current, directly before its first update.
    virtual void start() {}
    // Called once per motion step while the state is current.
    virtual void update(double /*time*/) {}
    // Returns whether a transition into this state applies now.
    virtual bool check() { return false; }
    // Called when the machine leaves the state.
    virtual void exit() {}
    // Releases the entity's components.
    virtual void destroy() {}
};

// A state that reaches its entity through a node of class N. The node is a snapshot: components that the entity gains
// or loses later do not show in it.
template <class N> class FSMStateOf : public FSMState {
public:
    using FSMState::FSMState;
    void setNode(Entity& entity) override { node = &*ownNode_.emplace(entity); }
    void destroy() override {
        node = nullptr;
        ownNode_.reset();
    }

protected:
    N* node = nullptr;

private:
    std::optional<OwnNode<N>> ownNode_;
};

} // namespace game
