#pragma once
#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "game/components/hit/BitmapHitArea.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/Destination.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/fsm/FSMControl.h"
#include "vessa/GameSystem.h"

namespace game {

struct CharacterMotionControlNode : Node {
    Slot<FSMControl> fsmControl;
    Slot<CharacterMotionControl> charMotionControl;
    Slot<Motion> motion;
    Slot<MotionControl> motionControl;
    Slot<MotionTarget> motionTarget;
    Slot<Edge> edge;
    Maybe<Destination> destination;
    Maybe<PlatformCollider> platformCollider;
};

struct PaintedGroundNode : Node {
    Slot<BitmapHitArea> area;
};

// Decides once per frame whether a character steers towards its target (MotionControl::moveToTarget): because a walk
// order says so, or because the pointer is held away from it.
class CharacterMotionControlSystem : public GameSystem<CharacterMotionControlNode> {
public:
    CharacterMotionControlSystem() : GameSystem(SystemPriorities::moveControl) {}

private:
    void updateNode(CharacterMotionControlNode&, double time) override;
    void followOrder(CharacterMotionControlNode&) const;
    void dropToTarget(CharacterMotionControlNode&) const;
    bool liesInGround(const CharacterMotionControlNode&) const;

    Nodes<PaintedGroundNode> ground_{this};
};

} // namespace game
