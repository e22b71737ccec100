#pragma once
#include "game/systems/animation/AnimationSlotNode.h"
#include "vessa/GameSystem.h"

namespace game {

// Passes the labels that a slot reaches to its Animation, and executes the frame events "setPart" and "setEyes".
class TimelineRigSystem : public GameSystem<AnimationSlotNode> {
public:
    TimelineRigSystem() : GameSystem(SystemPriorities::timelineEvent, FixedTimestep::animation) {}

    bool suspended = false; // Meanwhile labels go unheard and those frame events stay pending.

private:
    void updateNode(AnimationSlotNode&, double time) override;
    // Returns false if the event must stay pending.
    static bool execute(const FrameEvent&, AnimationSlotNode&);
};

} // namespace game
