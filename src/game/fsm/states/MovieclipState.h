#pragma once
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "engine/group/OwningGroup.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/components/timeline/Timeline.h"
#include "game/fsm/FSMControl.h"

namespace game {

struct MovieclipStateNode : Node {
    Slot<Display> display;
    Slot<FSMControl> fsmControl;
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<OwningGroup> owningGroup;
    Maybe<Timeline> timeline;
    Maybe<Edge> edge;
    Maybe<MotionControl> motionControl;
    Maybe<MotionTarget> motionTarget;
    Maybe<ClimbCollider> climbCollider;
    Maybe<WaterCollider> waterCollider;
    Maybe<PlatformCollider> platformCollider;
    Maybe<HazardCollider> hazardCollider;
    Maybe<CurrentHit> currentHit;
};

// The base of the states of a character that is one clip, whose frames are labelled by pose.
class MovieclipState : public FSMStateOf<MovieclipStateNode> {
public:
    static constexpr std::string_view STAND = "stand", RUN = "run", JUMP = "jump", WALK = "walk", LAND = "land";
    using FSMStateOf::FSMStateOf;

    // Turns the clip, whose art faces left, the way it moves.
    void directionByVelocity();

protected:
    // Sends the clip to a label. Every call starts there again.
    void setLabel(std::string_view label, bool play = true);
    void setChildLabel(std::string_view child, std::string_view label, bool play = true);
};

} // namespace game
