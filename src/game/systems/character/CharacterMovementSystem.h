#pragma once
#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/CharacterMovement.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/fsm/FSMControl.h"
#include "vessa/GameSystem.h"

namespace game {

struct CharacterMovementNode : Node {
    Slot<FSMControl> fsmControl;
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<MotionControl> motionControl;
    Slot<MotionTarget> motionTarget;
    Slot<CharacterMotionControl> charMotionControl;
    Slot<Edge> edge;
    Slot<CharacterMovement> charMovement;
};

// Applies each character's movement mode in every motion step: it turns the distance to the target into velocity,
// acceleration and friction. It also turns the character to face its way, leans its head and runs its spin.
class CharacterMovementSystem : public GameSystem<CharacterMovementNode> {
public:
    CharacterMovementSystem();

private:
    void updateNode(CharacterMovementNode&, double time) override;
    void applyMode(CharacterMovementNode&) const;

    const bool touch_;
};

} // namespace game
