#pragma once
// The base of the states of a rig character. A state chooses the animation and the movement mode, and decides in every
// motion step which state comes next:
//
//     void SkidState::update(double) {
//         if (enterFirst({HURT, FALL, JUMP})) return;
//         if (hasStopped()) enter(STAND);
//     }

#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "engine/components/Viewport.h"
#include "game/components/animation/RigAnimation.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/CharacterMovement.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/components/timeline/Timeline.h"
#include "game/data/animation/Anim.h"
#include "game/fsm/FSMControl.h"
#include "game/fsm/FSMStateCreator.h"
#include "game/fsm/characterStates.h"

#include <cassert>
#include <concepts>

namespace game {

struct CharacterStateNode : Node {
    Slot<FSMControl> fsmControl;
    Slot<RigAnimation> primary; // Of the first animation slot, as is the timeline.
    Slot<Timeline> timeline;
    Slot<Spatial> spatial;
    Slot<Motion> motion;
    Slot<Edge> edge;
    Slot<Viewport> viewport;
    Slot<CharacterMotionControl> charMotionControl;
    Slot<MotionControl> motionControl;
    Slot<MotionTarget> motionTarget;
    Slot<CharacterMovement> charMovement;
    Slot<ClimbCollider> climbCollider;
    Slot<WaterCollider> waterCollider;
    Slot<PlatformCollider> platformCollider;
    Slot<HazardCollider> hazardCollider;
    Slot<WallCollider> wallCollider;
    Slot<CurrentHit> currentHit;
};

class CharacterState : public FSMStateOf<CharacterStateNode>, public CharacterStates {
public:
    using FSMStateOf::FSMStateOf;

    void directionByVelocity();

protected:
    // --- Transitions. A state that the machine lacks is never entered.
    void enter(std::string_view state) { node->fsmControl->setState(state); }
    bool applies(std::string_view state) const { return node->fsmControl->check(state); }
    // Enters the first of these states that applies, and returns whether there was one.
    bool enterFirst(std::initializer_list<std::string_view> states);

    // --- Animation.
    enum NotifyEnd : bool { DONT_NOTIFY, NOTIFY_END };
    // Asks for an animation, unless it is playing already. With NOTIFY_END, its end sets `animEnded`.
    void setAnim(Anim animation, NotifyEnd = DONT_NOTIFY);
    bool isPlaying(Anim animation) const;
    bool atLastFrame(Anim animation) const;

    // --- Movement.
    CharacterMotionControl& control() const { return *node->charMotionControl; }
    void setMovement(CharacterMovement::Mode mode) { node->charMovement->setState(mode); }
    // Takes up a mode in which the character faces the way it moves.
    void moveFacingForward(CharacterMovement::Mode);
    // Restores the speed limits and takes the horizontal friction away.
    void resetMotion();
    // Speeds a spin up, in its direction, and lets it end at the next upright pose.
    void finishSpin();

    // --- What the states ask.
    double speed() const { return std::abs(node->motion->velocity.x); }
    Point toTarget() const { return node->motionTarget->targetDelta; }
    bool hasTarget() const { return node->motionControl->moveToTarget; }
    bool targetIsBelow() const;   // Under its feet.
    bool tapsLadderBelow() const; // Stands on top of a ladder, to which the last press points.
    int tappedWay() const;        // The last press was on the ladder above (-1) or below (1) it, or elsewhere.
    bool inputHeld() const { return node->motionControl->inputActive; }
    bool onPlatform() const { return node->platformCollider->isHit; }
    bool inWater() const { return node->waterCollider->isHit; }
    bool groundHasFriction() const;

private:
    void animationEnded(Animation&);

    Anim awaited_ = Anim::None;
};

namespace FSMStateCreator {

// These give further states to a character that CharacterGroup::addFSM has equipped, in place of those of the same
// type.
template <std::derived_from<CharacterState> S>
Ref<S> createCharacterState(Entity& character, std::string_view type = {}) {
    assert(!character.has<FSMControl>() || character.has<CharacterMotionControl>());
    return createState<S>(character, type);
}
template <class... S> void createCharacterStateSet(Entity& character) { (createCharacterState<S>(character), ...); }

} // namespace FSMStateCreator

} // namespace game
