/*
 * Keeps the waiting states and actions within their limits. A state that is dropped first passes
 * its entries through inheritMovement to the same users' entries in the next state, while a
 * dropped action is simply lost.
 */
#include "game/multiplayer/SFSceneState.h"

#include "game/multiplayer/playerUpdate.h"
#include "game/multiplayer/protocol.h"

#include <algorithm>
#include <cassert>

namespace game {

static bool isFullState(const KeyedObject& state) { return state.getBool(protocol::KEY_FULL_STATE).value_or(false); }

void SFSceneState::addState(KeyedObject state) {
    state_queue.push_back(std::move(state));
    if (state_queue.size() > MAX_STATES) dropState(0);
}

void SFSceneState::addAction(KeyedObject action) {
    action_queue.push_back(std::move(action));
    if (action_queue.size() > MAX_ACTIONS) action_queue.pop_front();
}

void SFSceneState::skipStates(size_t count) {
    // Full states use up the count too. With partial, full, partial, partial and a count of 3, the
    // first and third go, and the full one and the last remain.
    for (size_t index = 0; count > 0 && index + 1 < state_queue.size(); --count) {
        if (isFullState(state_queue[index])) ++index;
        else dropState(index);
    }
}

void SFSceneState::dropState(size_t index) {
    // The successor takes over the movement, so the newest state can never be dropped. Entries
    // whose key the successor lacks are lost.
    assert(index + 1 < state_queue.size());
    for (const auto& [key, value] : state_queue[index].entries()) {
        const auto* entry = std::get_if<KeyedObject>(&value);
        if (KeyedObject* successor = entry ? state_queue[index + 1].getObject(key) : nullptr)
            inheritMovement(*successor, *entry);
    }
    state_queue.erase(state_queue.begin() + static_cast<ptrdiff_t>(index));
}

void SFSceneState::forgetUser(std::string_view name) {
    const std::string key = entryKey(name);
    for (KeyedObject& state : state_queue) state.erase(key);
}

std::string SFSceneState::entryKey(std::string_view userName) {
    return std::string(protocol::PREFIX_USER).append(userName);
}

} // namespace game
