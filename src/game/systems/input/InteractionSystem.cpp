#include "game/systems/input/InteractionSystem.h"

namespace game {

void InteractionSystem::updateNode(InteractionNode& node, double) {
    const bool locked = !inputs_->empty() && inputs_->head()->input->lockInput;
    node.interaction->setInputLocked(locked);
    if (!locked) node.interaction->dispatchEvents(*node.entity);
}

} // namespace game
