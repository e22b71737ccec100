#include "game/systems/motion/EdgeSystem.h"

namespace game {

void EdgeSystem::updateNode(EdgeNode& node, double) {
    const DisplayObject* art = node.display->displayObject;
    if (!art) return;
    node.edge->setScaleX(art->scaleX());
    node.edge->setScaleY(art->scaleY());
}

} // namespace game
