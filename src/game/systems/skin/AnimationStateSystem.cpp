/*
 * Propagates invalid states one round per update, and once none is left invalid, signals
 * completion in the following update.
 */
#include "game/systems/skin/AnimationStateSystem.h"

#include <algorithm>

namespace game {

void AnimationStateSystem::updateNode(StateNode& node, double) {
    State& state = *node.state;
    if (state.invalidate) {
        for (const auto& [id, data] : state.states)
            if (data->invalid()) data->propagate();
        // The flag is recomputed because an entry may still be invalid after its turn.
        state.invalidate = std::ranges::any_of(state.states, [](const auto& entry) { return entry.value->invalid(); });
        if (!state.invalidate) {
            state.hasChanged = true;
            return;
        }
    }
    if (std::exchange(state.hasChanged, false)) state.updateComplete.dispatchInTurns(*node.entity);
}

} // namespace game
