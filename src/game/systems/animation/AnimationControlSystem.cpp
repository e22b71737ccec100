/*
 * Checks each animation slot for an ended animation with no successor set, and treats the primary
 * slot and the layers above it differently.
 */
#include "game/systems/animation/AnimationControlSystem.h"

namespace game {

void AnimationControlSystem::updateNode(AnimationSlotNode& node, double) {
    const RigAnimation& rigAnim = *node.rigAnim;
    // A waiting next animation counts as activity, so nothing chosen elsewhere is overridden.
    if ((rigAnim.current() && !rigAnim.end()) || rigAnim.next() != Anim::None) node.animSlot->active = true;
    else if (node.animSlot->priority == 0) continuePrimary(node);
    else if (node.animSlot->active) releaseLayer(node);
}

void AnimationControlSystem::continuePrimary(AnimationSlotNode& node) {
    RigAnimation& rigAnim = *node.rigAnim;
    if (!rigAnim.queue.empty()) {
        rigAnim.setNext(rigAnim.queue.front());
        rigAnim.queue.erase(rigAnim.queue.begin());
    } else if (const Ref<FSMControl> machine = node.stateMachine()) machine->setActive(true);
    else if (rigAnim.previous() != Anim::None) rigAnim.setNext(rigAnim.previous());
    else {
        // With nothing to follow, the timeline is reset and the end mark cleared.
        node.timeline->reset();
        rigAnim.setEnd(false);
    }
}

void AnimationControlSystem::releaseLayer(AnimationSlotNode& node) {
    // Clearing its own flag first keeps this slot out of the reload below.
    node.animSlot->active = false;
    for (int priority = 0; priority < node.animControl->numSlots(); ++priority)
        if (const Ref<AnimationSlot> other = node.animControl->getSlotAt(priority); other && other->active)
            other->reload = true;
}

} // namespace game
