#pragma once
#include "game/systems/animation/AnimationSlotNode.h"
#include "vessa/GameSystem.h"

namespace game {

// Decides what follows an ended animation. Slot 0 plays its queue, or returns to the state machine, or to its previous
// animation. A higher slot gives its joints back to the slots below.
class AnimationControlSystem : public GameSystem<AnimationSlotNode> {
public:
    AnimationControlSystem() : GameSystem(SystemPriorities::checkAnimActive, FixedTimestep::animation) {}

private:
    void updateNode(AnimationSlotNode&, double time) override;
    static void continuePrimary(AnimationSlotNode&);
    static void releaseLayer(AnimationSlotNode&);
};

} // namespace game
