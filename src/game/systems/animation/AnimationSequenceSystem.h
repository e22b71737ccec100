#pragma once
#include "game/systems/animation/AnimationSlotNode.h"
#include "vessa/GameSystem.h"

namespace game {

// Requests the next entry of a slot's sequence whenever its animation has ended.
class AnimationSequenceSystem : public GameSystem<AnimationSlotNode> {
public:
    AnimationSequenceSystem() : GameSystem(SystemPriorities::sequenceAnim, FixedTimestep::animation) {}

private:
    void updateNode(AnimationSlotNode&, double time) override;
    static void takeNextEntry(AnimationSlotNode&);
};

} // namespace game
