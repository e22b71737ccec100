#include "game/systems/ui/ScrollBoxSystem.h"

#include "platform/display/Stage.h"

namespace game {

void ScrollBoxSystem::updateNode(ScrollBoxNode& node, double) {
    ScrollBox& box = *node.scrollBox;
    const Ref<Stage> stage = box.container ? box.container->stage() : nullptr;
    const bool hasPointer = stage && stage->pointerPosition();
    box.velocity = hasPointer && !box.disable ? box.velocityAt(box.container->pointer()) : 0;
}

} // namespace game
