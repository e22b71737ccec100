/*
 * Hands the input lock to the interactions, and lets them dispatch their events while it is off.
 */
#include "game/systems/input/InteractionSystem.h"

namespace game {

void InteractionSystem::update(double time) {
    if (!inputs_->empty()) {
        const Input& input = *inputs_->head()->input;
        // Reacts once to a changed count, before the base update can dispatch old taps. Without a
        // lock, only sleeping nodes forget theirs.
        if (std::exchange(interruptions_, input.interruptions) != input.interruptions)
            for (InteractionNode& node : nodeList)
                if (input.lockInput || node.entity->isSleeping()) node.interaction->forgetTaps();
    }
    GameSystem::update(time);
}

void InteractionSystem::updateNode(InteractionNode& node, double) {
    const bool locked = !inputs_->empty() && inputs_->head()->input->lockInput;
    node.interaction->setInputLocked(locked);
    if (!locked) node.interaction->dispatchEvents(*node.entity);
}

} // namespace game
