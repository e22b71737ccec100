/*
 * Finds a character's slots by priority and passes timeline commands on to them. Component lookups
 * go through getEntityAt, and the four commands go through timelines(), which gathers the
 * timelines anew on each call. Slots are held weakly, so both paths allow for an entity that is
 * gone.
 */
#include "game/components/animation/AnimationControl.h"

#include "game/components/animation/AnimationSlot.h"
#include "game/components/timeline/Timeline.h"
#include "platform/base/trace.h"

namespace game {

Ref<Entity> AnimationControl::getEntityAt(int priority) const {
    // A priority in range can still give null, without a log entry, when the slot's entity no
    // longer exists.
    if (priority >= 0 && priority < numSlots()) return slots_[static_cast<size_t>(priority)].get();
    trace(" Error :: AnimationControl :: getAnimSlotAt :: No entity at priority {}", priority);
    return nullptr;
}

Ref<RigAnimation> AnimationControl::getAnimAt(int priority) const {
    const Ref<Entity> slot = getEntityAt(priority);
    return slot ? slot->get<RigAnimation>() : nullptr;
}

Ref<AnimationSlot> AnimationControl::getSlotAt(int priority) const {
    const Ref<Entity> slot = getEntityAt(priority);
    return slot ? slot->get<AnimationSlot>() : nullptr;
}

std::vector<Ref<Timeline>> AnimationControl::timelines() const {
    std::vector<Ref<Timeline>> all;
    // Slots that are gone or have no Timeline are skipped.
    for (const auto& slot : slots_)
        if (slot && slot->has<Timeline>()) all.push_back(slot->get<Timeline>());
    return all;
}

void AnimationControl::pause(bool pause) {
    for (const auto& timeline : timelines()) timeline->setPaused(pause);
}
void AnimationControl::playing(bool playing) {
    for (const auto& timeline : timelines()) timeline->setPlaying(playing);
}
void AnimationControl::stop() {
    for (const auto& timeline : timelines()) timeline->stop();
}
void AnimationControl::lock(bool lock) {
    for (const auto& timeline : timelines()) timeline->lock = lock;
}

} // namespace game
