/*
 * Runs one steering function per movement mode, then derives facing and head lean from the
 * velocity that it leaves. Distances first become a share between −1 and 1, with a dead band
 * around zero. On the ground this share mainly sets acceleration, while in the air and when diving
 * it sets velocity directly. Spinning is separate from the modes and continues while they are
 * inactive. Paused motion skips everything.
 */
#include "game/systems/character/CharacterMovementSystem.h"

#include "engine/util/PlatformUtils.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/Spring.h"
#include "game/util/CharUtils.h"

#include <numbers>

namespace game {

namespace {

using MovementNode = CharacterMovementNode;

// Returns how strongly a distance steers, from −1 to 1.
double steeringShare(const MovementNode& node, double distance, double deadBand) {
    // The negated comparison also turns a NaN distance into 0. Outside the band, a distance of 100
    // with a factor of 200 gives 0.5.
    if (!(std::abs(distance) > deadBand)) return 0;
    return std::clamp(distance / node.charMotionControl->moveFactorX(), -1.0, 1.0);
}

// The dead zone grows with the screen. An ordered walk must not end in it before the target counts as reached.
double sidewaysDeadBand(const MovementNode& node) {
    constexpr double shareOfReach = 0.95;
    const double deadzone = node.charMotionControl->inputDeadzoneX();
    const std::optional<Point>& reach = node.motionTarget->minTargetDelta;
    // With a dead zone of 60 and a reach of 40, the band shrinks to 38, so the walk still steers
    // at a distance of 39, which is within reach.
    return node.motionControl->forceTarget && reach ? std::min(deadzone, reach->x * shareOfReach) : deadzone;
}

double sidewaysShare(const MovementNode& node) {
    return steeringShare(node, node.motionTarget->targetDelta.x, sidewaysDeadBand(node));
}

void accelerateSideways(MovementNode& node, double share) {
    const CharacterMotionControl& tuning = *node.charMotionControl;
    // The speed limit follows the share but never drops below half: a share of 0.2 still allows
    // 50% of the maximum, and so does 0.
    node.motion->maxVelocity.x = tuning.maxVelocityX * std::max(0.5, std::abs(share));
    node.motion->acceleration.x = share * tuning.baseAcceleration;
}

void steerOnGround(MovementNode& node) {
    if (!node.motionControl->moveToTarget) {
        accelerateSideways(node, 0);
        return node.motion->zeroAcceleration(Motion::X);
    }
    const CharacterMotionControl& tuning = *node.charMotionControl;
    const double share = sidewaysShare(node);
    double& speed = node.motion->velocity.x;
    // Against the direction of travel, the old speed is damped in each step before acceleration
    // turns it round. Otherwise a slow start is lifted straight to the minimum running speed, so
    // that the character doesn't creep.
    if (share * speed < 0) speed *= tuning.velocityDampen;
    else if (share != 0 && std::abs(speed) < tuning.minRunVelocity) speed = std::copysign(tuning.minRunVelocity, share);
    accelerateSideways(node, share);
}

// Reads the acceleration that steerOnGround has just written, so it must run after it. Friction
// applies only without acceleration; inside the dead band of a target it is frictionAccel,
// otherwise the character's own value goes before the general one.
void brakeOnGround(MovementNode& node) {
    double& friction = node.motion->friction.x;
    if (node.motion->acceleration.x != 0) friction = 0;
    else if (node.motionControl->moveToTarget) friction = node.charMotionControl->frictionAccel;
    else if (const auto own = CharUtils::getFriction(node.entity)) friction = own->x;
    else friction = node.charMotionControl->frictionStop;
}

void steerInAir(MovementNode& node) {
    const CharacterMotionControl& tuning = *node.charMotionControl;
    const MotionControl& control = *node.motionControl;
    Motion& motion = *node.motion;
    // Y grows downwards, so this limits falling and leaves upward speed alone.
    motion.velocity.y = std::min(motion.velocity.y, tuning.maxFallingVelocity);
    motion.acceleration = {0, tuning.gravity};
    motion.friction.x = 0;
    motion.maxVelocity.x = tuning.maxAirVelocityX;
    // Locked input without an order keeps the sideways velocity of the jump.
    if (control.lockInput && !control.forceTarget) return;
    // Below the clamp moveFactorX cancels out: a distance of 120 with a multiplier of 2 gives a
    // velocity of 240. Above or below the target, inside the dead band, it is 0.
    if (tuning.allowAutoTarget || control.inputActive)
        motion.velocity.x = sidewaysShare(node) * tuning.moveFactorX() * tuning.airMultiplier;
}

void comeToRest(MovementNode& node) {
    const Ref<PlatformCollider> feet = node.entity->get<PlatformCollider>();
    // Still in the air, so the mode waits for the feet to touch something. A character without a
    // collider rests at once.
    if (feet && !feet->isHit) return;
    node.motion->acceleration.x = 0;
    node.motion->friction.x = node.charMotionControl->frictionStop;
    // Ends the mode: updateNode applies nothing more until the movement is made active again.
    node.charMovement->setActive(false);
}

// The body points at the target, as far as a swimmer's pose allows.
void tiltTowardsTarget(MovementNode& node) {
    constexpr double ROTATION_OFFSET = 30;
    const Point away = node.spatial->position() - node.motionTarget->target();
    double angle = std::atan2(away.y, away.x) * 180 / std::numbers::pi;
    // Facing left, a level target gives an angle of 0, which is clamped to 30 and becomes a
    // rotation of −30.
    if (node.spatial->scaleX > 0) {
        node.spatial->rotation = std::clamp(angle, 30.0, 75.0) - (90 - ROTATION_OFFSET);
        return;
    }
    // Facing right, a level target gives 180 or −180, depending on the sign of zero. Both must end
    // at 150, a rotation of 30, hence the test for negative angles.
    if (angle >= 90 && angle < 105) angle = 105;
    else if (angle > 150 || angle < 0) angle = 150;
    node.spatial->rotation = angle - (90 + ROTATION_OFFSET);
}

void diveVertically(MovementNode& node, double deadBand) {
    const double share = steeringShare(node, node.motionTarget->targetDelta.y, deadBand);
    node.motion->velocity.y = share * node.charMotionControl->diveSpeed * 0.9;
}

void diveSideways(MovementNode& node, double share) {
    node.motion->velocity.x = share * node.charMotionControl->diveSpeed;
    if (share != 0) tiltTowardsTarget(node);
}

void diveWithMouse(MovementNode& node) {
    const MotionControl& control = *node.motionControl;
    if (control.lockInput) return;
    // An order uses no vertical dead band, so it keeps correcting the height down to the exact
    // target.
    if (control.moveToTarget)
        diveVertically(node, control.forceTarget ? 0 : std::trunc(node.charMotionControl->inputDeadzoneY()));
    // Without a press or an order, the swimmer still drifts after the target at 0.3 of the
    // sideways speed.
    if (node.charMotionControl->allowAutoTarget)
        diveSideways(node, sidewaysShare(node) * (control.moveToTarget ? 1 : 0.3));
}

void diveWithTouch(MovementNode& node) {
    if (!node.motionControl->moveToTarget) return;
    diveVertically(node, node.charMotionControl->inputDeadzoneY());
    diveSideways(node, sidewaysShare(node));
}

void steerOnLadder(MovementNode& node) {
    // Without a target or a climbing command, a downward speed above 5 is braked and any other is
    // stopped at once. Upward movement therefore ends without a slide.
    constexpr double slideSpeed = 5, slideBraking = -800;
    const CharacterMotionControl& tuning = *node.charMotionControl;
    const MotionControl& control = *node.motionControl;
    const Point delta = node.motionTarget->targetDelta;
    Motion& motion = *node.motion;
    // Stays 0 unless a target is followed, so the call at the end also clears old sideways
    // acceleration.
    double share = 0;
    if (control.moveToTarget) {
        // Between the two limits the climb fades by 5% per step, from 20 to 19 and so on, and
        // stops at a speed of 1.
        if (delta.y > node.edge->rectangle.bottom() / 2) motion.velocity.y = tuning.climbDownVelocity;
        else if (delta.y < -tuning.inputDeadzoneY()) motion.velocity.y = tuning.climbUpVelocity;
        else motion.velocity.y = std::abs(motion.velocity.y) > 1 ? motion.velocity.y * 0.95 : 0;
        // A press must be further to the side than climbMinXDistance to pull the character
        // sideways; an order uses the band that fits its reach.
        share = steeringShare(node, delta.x, control.forceTarget ? sidewaysDeadBand(node) : tuning.climbMinXDistance());
    } else if (control.forceTarget) motion.velocity.y = tuning.climbDownVelocity; // The walk ends on the ground.
    else if (tuning.climbsOn)
        motion.velocity.y = tuning.climbsOn < 0 ? tuning.climbUpVelocity : tuning.climbDownVelocity;
    else if (motion.velocity.y > slideSpeed) motion.acceleration.y = slideBraking;
    else if (motion.velocity.y != 0) motion.zeroMotion(Motion::Y);
    motion.velocity.x *= tuning.climbDampen;
    accelerateSideways(node, share);
}

// The art faces left at a positive scale.
void faceVelocity(MovementNode& node) {
    // Equal signs mean that it moves against its facing. At zero velocity the product is 0 and the
    // facing stays.
    if (node.motion->velocity.x * node.spatial->scaleX > 0) node.spatial->scaleX = -node.spatial->scaleX;
}

void leanHead(MovementNode& node) {
    const Ref<Entity> head = CharUtils::getJoint(node.entity, "head");
    const Ref<Spring> spring = head ? head->get<Spring>() : nullptr;
    if (!spring) return;
    const CharacterMotionControl& tuning = *node.charMotionControl;
    // At half of the maximum velocity the head shifts by half of headOffsetMax; faster movement is
    // capped at the full offset.
    spring->offsetXOffset =
        -tuning.headOffsetMax * std::min(std::abs(node.motion->velocity.x) / tuning.maxVelocityX, 1.0);
}

// A spin turns until it is told to end, and then stops at the next upright pose.
void runSpin(MovementNode& node, double step) {
    CharacterMotionControl& spin = *node.charMotionControl;
    Motion& motion = *node.motion;
    // Sideways speed can only quicken the spin: below spinSpeedAdjust the boost stays 1.
    const double boost = std::max(std::abs(motion.velocity.x) / spin.spinSpeedAdjust, 1.0);
    const double rate = spin.spinSpeed * boost * (node.spatial->scaleX >= 0 ? 1 : -1);
    motion.rotationVelocity = -rate;
    // The count is in half turns: 2 is reached at 360 degrees in either direction.
    if (spin.spinCount > 0 && std::abs(motion.rotation) / 180 >= spin.spinCount) {
        spin.spinEnd = true;
        spin.spinCount = 0;
    }
    // At 600 degrees per second and a step of 1/60, each step turns 10 degrees and the window past
    // a full turn is 15, so no step can jump over it.
    if (!spin.spinEnd || !(std::abs(std::fmod(motion.rotation, 360)) < std::abs(rate) * step * 1.5)) return;
    motion.rotation = 0;
    motion.rotationVelocity = 0;
    spin.setSpinning(false);
    spin.spinEnd = false;
    spin.spinCount = 0;
}

} // namespace

CharacterMovementSystem::CharacterMovementSystem()
    : GameSystem(SystemPriorities::move, FixedTimestep::motion), touch_(PlatformUtils::onTouchDevice()) {}

void CharacterMovementSystem::updateNode(CharacterMovementNode& node, double time) {
    if (node.motion->pause) return;
    const CharacterMotionControl& flags = *node.charMotionControl;
    if (node.charMovement->active()) {
        applyMode(node);
        // Comes after the mode, so that the facing follows this step's velocity.
        if (flags.directionByVelocity && !flags.ignoreVelocityDirection) faceVelocity(node);
        if (node.charMovement->adjustHeadWithVelocity) leanHead(node);
    }
    if (flags.spinning()) runSpin(node, time);
}

void CharacterMovementSystem::applyMode(CharacterMovementNode& node) const {
    switch (node.charMovement->state()) {
    // Falls through on purpose, since steering needs the matching friction in the same step.
    case CharacterMovement::GROUND: steerOnGround(node); [[fallthrough]];
    case CharacterMovement::GROUND_FRICTION: return brakeOnGround(node);
    case CharacterMovement::AIR: return steerInAir(node);
    case CharacterMovement::CLIMB: return steerOnLadder(node);
    case CharacterMovement::COME_TO_REST: return comeToRest(node);
    case CharacterMovement::DIVE: return touch_ ? diveWithTouch(node) : diveWithMouse(node);
    case CharacterMovement::NONE:
    case CharacterMovement::GRAVITY: return;
    }
}

} // namespace game
