/*
 * Gives the edge the scale of the art or, while that is deformed, only its horizontal direction.
 */
#include "game/systems/motion/EdgeSystem.h"

#include <cmath>

namespace game {

void EdgeSystem::updateNode(EdgeNode& node, double) {
    const DisplayObject* art = node.display->displayObject;
    if (!art) return;
    // Keeps the size and takes the sign: an edge scale of 1.2 and an art scale of -0.8 give -1.2.
    if (node.stretchSquash && node.stretchSquash->deformed)
        return node.edge->setScaleX(std::copysign(node.edge->scaleX(), art->scaleX()));
    node.edge->setScaleX(art->scaleX());
    node.edge->setScaleY(art->scaleY());
}

} // namespace game
