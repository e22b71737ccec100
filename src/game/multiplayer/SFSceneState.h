#pragma once
#include "game/gameNamespace.h"
#include "platform/net/KeyedObject.h"
#include "vessa/Component.h"

#include <deque>

namespace game {

// The packets of a room that wait to be played. A full queue gives up its oldest packet for a new one.
class SFSceneState : public Component {
public:
    static constexpr size_t MAX_STATES = 100, MAX_ACTIONS = 200;

    std::deque<KeyedObject> state_queue;  // States of the whole room, oldest first.
    std::deque<KeyedObject> action_queue; // Each waits for the first state that is later than itself.

    void addState(KeyedObject state);
    void addAction(KeyedObject action);
    // Drops those of the oldest `count` states that are not marked as full, but never the newest state.
    void skipStates(size_t count);
    void forgetUser(std::string_view name); // Removes the user's entry from every state.

    // Returns the key of a user's entry in a state.
    [[nodiscard]] static std::string entryKey(std::string_view userName);

private:
    void dropState(size_t index);
};

} // namespace game
