/*
 * Walks through a slot's sequence: a fresh start or an ended animation makes it take the next
 * entry and turn it into a request on RigAnimation, which the loader system then serves. Nothing
 * is taken while another request is pending.
 */
#include "game/systems/animation/AnimationSequenceSystem.h"

#include "game/util/CharUtils.h"

namespace game {

void AnimationSequenceSystem::updateNode(AnimationSlotNode& node, double) {
    AnimationSequencer& sequencer = *node.animSequencer;
    if (!sequencer.active) return;
    const RigAnimation& rigAnim = *node.rigAnim;
    if (std::exchange(sequencer.start, false)) {
        sequencer.index = -1;
        takeNextEntry(node);
    } else if (rigAnim.end() && rigAnim.next() == Anim::None) {
        const Ref<FSMControl> machine = node.stateMachine();
        // While a state machine is active, an ended animation with duration left does not move the
        // sequence on.
        if (!machine || !machine->active() || rigAnim.duration == 0) takeNextEntry(node);
    }
}

void AnimationSequenceSystem::takeNextEntry(AnimationSlotNode& node) {
    if (std::exchange(node.animSequencer->interrupt, false)) return;
    const AnimationData* entry = node.animSequencer->advance();
    if (!entry) return;

    RigAnimation& rigAnim = *node.rigAnim;
    if (entry->animClass == Anim::None) {
        // With a duration of 0 the end flag stays set, so a later update goes straight on to the
        // following entry.
        if (entry->duration > 0) rigAnim.setEnd(false); // The current animation is held for that long.
    } else {
        if (node.stateMachine()) CharUtils::takeOverFromStateMachine(&node.character());
        // The same animation is replayed in place by rewinding its timeline, without a request to
        // the loader.
        if (entry->animClass == rigAnim.currentId()) {
            rigAnim.setNext(Anim::None);
            node.timeline->reset();
            rigAnim.setEnd(false);
        } else rigAnim.setNext(entry->animClass);
    }
    rigAnim.duration = entry->duration;
}

} // namespace game
