#include "game/systems/input/InteractionSystem.h"

namespace game {

void InteractionSystem::updateNode(InteractionNode& node, double) {
    const bool locked = !inputs_->empty() && inputs_->head()->input->lockInput;
    node.interaction->follow(locked);
    if (!locked) node.interaction->tell(*node.entity);
}

} // namespace game
