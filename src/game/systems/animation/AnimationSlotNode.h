#pragma once
#include "engine/components/Parent.h"
#include "game/components/animation/AnimationControl.h"
#include "game/components/animation/AnimationSequencer.h"
#include "game/components/animation/AnimationSlot.h"
#include "game/components/rig/Rig.h"
#include "game/components/timeline/Timeline.h"
#include "game/fsm/FSMControl.h"
#include "vessa/Node.h"

namespace game {

// One animation slot of a character.
struct AnimationSlotNode : Node {
    Slot<RigAnimation> rigAnim;
    Slot<Timeline> timeline;
    Slot<AnimationControl> animControl;
    Slot<AnimationSequencer> animSequencer;
    Slot<AnimationSlot> animSlot;
    Slot<Rig> rig;
    Slot<Parent> parent;

    Entity& character() const { return *parent->parent.operator->(); }
    // Returns the character's state machine if this is slot 0, the one that it drives. Otherwise returns null.
    Ref<FSMControl> stateMachine() const { return animSlot->priority == 0 ? character().get<FSMControl>() : nullptr; }
};

} // namespace game
