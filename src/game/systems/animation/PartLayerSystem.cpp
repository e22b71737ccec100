/*
 * Turns a part's requested layer, or its wish to lie next to another part, into an index in the
 * container, and writes the index that was really used back to PartLayer.
 */
#include "game/systems/animation/PartLayerSystem.h"

#include "platform/base/trace.h"
#include "platform/display/Container.h"

#include <algorithm>

namespace game {

void PartLayerSystem::updateNode(PartLayerNode& node, double) {
    PartLayer& layer = *node.partLayer;
    if (!layer.invalidate) return;
    Container& container = *node.display->container;
    int index = layer.layer();
    // The target is used once. Later invalidations go by the layer number unless a new target is
    // set.
    if (const std::string targetId = std::exchange(layer.insertPartTarget, {}); !targetId.empty()) {
        if (const Ref<Entity> target = node.rig->getPart(targetId))
            index = container.indexOf(target->get<Display>()->displayObject) + (layer.isAbove ? 1 : -1);
        else {
            warning("no part \"{}\" to stack against", targetId);
            index = container.indexOf(node.display->displayObject);
        }
    }
    // Stacking above the topmost of 5 children asks for index 5, which becomes 4.
    layer.setLayer(std::clamp(index, 0, container.numChildren() - 1));
    container.setIndex(node.display->displayObject, layer.layer());
    layer.invalidate = false;
}

} // namespace game
