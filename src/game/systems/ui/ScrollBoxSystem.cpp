/*
 * Sets a scroll box's velocity from the pointer, which on touch devices counts only while pressed.
 */
#include "game/systems/ui/ScrollBoxSystem.h"

#include "engine/util/PlatformUtils.h"
#include "platform/display/Stage.h"

namespace game {

void ScrollBoxSystem::updateNode(ScrollBoxNode& node, double time) {
    ScrollBox& box = *node.scrollBox;
    const Ref<Stage> stage = box.container ? box.container->stage() : nullptr;
    const bool hasPointer =
        stage && stage->pointerPosition() && (stage->pressed() || !PlatformUtils::onTouchDevice());
    box.velocity = hasPointer && !box.disable ? box.velocityAt(box.container->pointer()) : 0;
    // Zero velocity restarts the wait, so scrolling begins only after the pointer has asked for it
    // throughout the patience time.
    box.stayed = box.velocity == 0 ? 0 : box.stayed + time;
    if (box.stayed < box.patience) box.velocity = 0;
}

} // namespace game
