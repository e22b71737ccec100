#pragma once
#include "game/systems/animation/AnimationSlotNode.h"
#include "vessa/GameSystem.h"

namespace game {

// Marks an animation as ended: on request, when it rests on its last frame, or when its duration has run out.
class AnimationEndSystem : public GameSystem<AnimationSlotNode> {
public:
    AnimationEndSystem() : GameSystem(SystemPriorities::updateAnim, FixedTimestep::animation) {}

private:
    void updateNode(AnimationSlotNode&, double time) override;
};

} // namespace game
