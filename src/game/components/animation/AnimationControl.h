#pragma once
#include "game/components/animation/RigAnimation.h"

namespace game {

class AnimationSlot;
class Timeline;

// The animation slots of a character, in order of priority. The character shares this component with its slots.
class AnimationControl : public Component {
public:
    Ref<RigAnimation> primary; // That of slot 0.

    int numSlots() const { return static_cast<int>(slots_.size()); }
    void addAnimSlot(Entity* slot) { slots_.emplace_back(slot); }
    // These log an error and return null if there is no such slot.
    [[nodiscard]] Ref<Entity> getEntityAt(int priority = 0) const;
    [[nodiscard]] Ref<RigAnimation> getAnimAt(int priority = 0) const;
    [[nodiscard]] Ref<AnimationSlot> getSlotAt(int priority = 0) const;

    // These apply to the timelines of all slots.
    void pause(bool pause = true);
    void playing(bool playing = true);
    void stop();
    void lock(bool lock = true);

private:
    std::vector<Ref<Timeline>> timelines() const;
    std::vector<Weak<Entity>> slots_;
};

} // namespace game
