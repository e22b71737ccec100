/*
 * Connects a slot's timeline to its character: labels go to the current Animation's behaviour, and
 * events that change skin parts or eyes are carried out here. Events that are done leave the
 * timeline's list, while the others stay for a later update or another reader.
 */
#include "game/systems/animation/TimelineRigSystem.h"

#include "game/components/skin/Skin.h"
#include "game/util/SkinUtils.h"

namespace game {

void TimelineRigSystem::updateNode(AnimationSlotNode& node, double) {
    Timeline& timeline = *node.timeline;
    if (suspended || timeline.lock || !timeline.currentFrameData()) return;
    if (const Ref<Animation> animation = node.rigAnim->current())
        for (const std::string& label : timeline.labels) animation->reachedFrameLabel(node.character(), label);
    std::erase_if(timeline.events, [&](const Ref<FrameEvent>& event) { return execute(*event, node); });
}

bool TimelineRigSystem::execute(const FrameEvent& event, AnimationSlotNode& node) {
    const bool setsPart = event.type == FrameEvent::SET_PART;
    if (!setsPart && event.type != FrameEvent::SET_EYES) return false;
    const Ref<Entity> character = &node.character();
    const std::string target = event.target().text();
    const Value second = event.args.size() > 1 ? event.args[1] : Value();
    if (setsPart) {
        // Variants share animations, so a part that this character lacks is no error.
        if (const Ref<SkinPart> part = SkinUtils::getSkinPart(character, target)) part->setValue(second, false);
        return true;
    }
    if (SkinUtils::setEyeStates(character, target, second)) {
        // The loader system reads this flag when the animation stops and restores the default
        // eyes.
        node.rigAnim->changedEyes = target != "default";
        return true;
    }
    // Setting the eyes failed. The event is retried only while the eyes are still loading; without
    // an eyes part, or with a loaded one, it is dropped.
    const Ref<SkinPart> eyes = SkinUtils::getSkinPart(character, SkinUtils::EYES);
    return !eyes || !eyes->isLoading();
}

} // namespace game
