/*
 * Polls a slot's requested animation until the library can deliver it, then swaps it in: the old
 * one is removed from the character, the timeline gets the new frames and the joints are bound. A
 * slot that has gone inactive is stopped instead, and one marked for reload only has its joints
 * bound again. Binding hands a joint the slot's own Timeline, which is how the pose system knows
 * what drives it.
 */
#include "game/systems/animation/AnimationLoaderSystem.h"

#include "game/components/character/Creature.h"
#include "game/components/rig/Joint.h"
#include "game/util/SkinUtils.h"

namespace game {

AnimationLibrary& AnimationLoaderSystem::animationLibrary() {
    if (!library_) library_ = make<AnimationLibrary>(*shellApi.operator->());
    return *library_;
}

void AnimationLoaderSystem::updateNode(AnimationSlotNode& node, double) {
    RigAnimation& rigAnim = *node.rigAnim;
    // With waitForEnd set, the request is held back only while there is a current animation that
    // has not ended. An empty slot starts at once.
    if (rigAnim.next() != Anim::None && !(rigAnim.waitForEnd && rigAnim.current() && !rigAnim.end())) {
        const Ref<Creature> creature = node.character().get<Creature>();
        const RigType type = creature ? creature->variant : RigType::Character;
        // This runs on each update while the request is pending, which is harmless because add
        // returns early for a known key.
        animationLibrary().add(rigAnim.next(), type);
        if (const Ref<Animation> animation = library_->getAnimation(rigAnim.next(), type)) start(node, animation);
    } else if (!node.animSlot->active && rigAnim.current()) {
        stopCurrent(node);
        node.timeline->setPlaying(false);
        rigAnim.setCurrent(nullptr);
    } else if (std::exchange(node.animSlot->reload, false)) bindJoints(node);

    // The request was cancelled, or a sequence has restarted the current animation.
    const bool sequenceStarts = node.animSequencer->active && node.animSequencer->start;
    if (node.timeline->expectsFrames() && rigAnim.next() == Anim::None && !sequenceStarts) {
        node.timeline->lock = false;
        node.timeline->setFrames(node.timeline->data);
    }
}

void AnimationLoaderSystem::start(AnimationSlotNode& node, const Ref<Animation>& animation) {
    RigAnimation& rigAnim = *node.rigAnim;
    // This has to precede setCurrent, since it calls remove on the animation that is still
    // current.
    stopCurrent(node);
    rigAnim.setCurrent(animation);
    rigAnim.setEnd(false);
    rigAnim.waitForEnd = false;
    // When nextDuration is 0, duration is left alone, so a value that the sequence system wrote
    // along with its request stays in force.
    if (rigAnim.nextDuration > 0) rigAnim.duration = std::exchange(rigAnim.nextDuration, 0);
    node.animSlot->active = true;
    node.timeline->setFrames(animation->data.timeline);
    node.timeline->reset();
    bindJoints(node);
    animation->addComponentsTo(node.character());
}

void AnimationLoaderSystem::stopCurrent(AnimationSlotNode& node) {
    if (node.rigAnim->current()) node.rigAnim->current()->remove(node.character());
    // An interrupted animation never reaches the frame that restores the eyes.
    if (std::exchange(node.rigAnim->changedEyes, false)) SkinUtils::setEyeStates(&node.character(), "default");
}

void AnimationLoaderSystem::bindJoints(AnimationSlotNode& node) {
    if (!node.rigAnim->current()) return;
    const auto bind = [&](Entity* entity) {
        const Ref<Joint> joint = entity ? entity->get<Joint>() : nullptr;
        if (!joint) return;
        // The joint may still carry the slot that bound it earlier. An active slot of strictly
        // higher priority keeps it: slot 0 cannot take a joint from an active slot 1, but slot 1
        // can take one from slot 0.
        const Ref<AnimationSlot> owner = entity->get<AnimationSlot>();
        if (owner && owner->active && owner->priority > node.animSlot->priority) return;
        joint->partAnimData = node.rigAnim->current()->data.getPart(joint->id);
        entity->add(node.timeline.get());
        entity->add(node.animSlot.get());
    };
    // An empty partsApplied means the whole rig, not no joints.
    for (const std::string& id : node.rigAnim->partsApplied) bind(node.rig->getJoint(id));
    if (node.rigAnim->partsApplied.empty())
        for (const auto& [id, joint] : node.rig->joints) bind(joint);
}

} // namespace game
