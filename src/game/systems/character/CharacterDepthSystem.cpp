/*
 * Changes the player's place among its layer's children when it lands. The update arms a flag
 * while the collider reports no hit; the first hit without vertical acceleration then sorts once
 * and disarms it.
 */
#include "game/systems/character/CharacterDepthSystem.h"

#include "platform/display/Container.h"

namespace game {

void CharacterDepthSystem::updateNode(CharacterDepthNode& node, double) {
    bool& checkForLand = node.depthChecker->checkForLand;
    if (!node.collider->isHit) checkForLand = true;
    else if (checkForLand && node.motion->acceleration.y == 0) {
        sort(node);
        checkForLand = false;
    }
}

void CharacterDepthSystem::sort(CharacterDepthNode& player) {
    DisplayObject* art = player.display->displayObject;
    const Ref<Container> layer = art->parent();
    if (!layer) return;

    int highestBehind = -1, lowestInFront = layer->numChildren();
    for (NpcNode& other : npcs_) {
        const int index = layer->indexOf(other.display->displayObject);
        if (index < 0 || other.npc->ignoreDepth) continue;
        if (other.spatial->y <= player.motion->y) highestBehind = std::max(highestBehind, index);
        else lowestInFront = std::min(lowestInFront, index);
    }
    const int own = layer->indexOf(art);
    // From index 5, with characters behind at 3 and 7, the player moves to 7. With nobody behind
    // and the nearest in front at 2, it moves to 2.
    player.display->setIndex(highestBehind >= 0 ? std::max(own, highestBehind) : std::min(own, lowestInFront));
}

} // namespace game
