#include "game/systems/skin/AnimationStateSystem.h"

namespace game {

void AnimationStateSystem::updateNode(StateNode& node, double) {
    State& state = *node.state;
    if (std::exchange(state.invalidate, false)) {
        for (const auto& [id, data] : state.states)
            if (data->invalid() && !data->propagate()) state.invalidate = true;
        if (!state.invalidate) {
            state.hasChanged = true;
            return;
        }
    }
    if (std::exchange(state.hasChanged, false)) state.updateComplete.dispatchInTurns(*node.entity);
}

} // namespace game
