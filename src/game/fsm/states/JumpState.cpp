#include "game/fsm/states/JumpState.h"

#include "game/components/character/Creature.h"
#include "game/util/facing.h"

namespace game {

bool JumpState::checkRange() const {
    constexpr double SLOPE_RANGE = 0.5;
    const double height = -toTarget().y;
    return height > control().inputDeadzoneY() && height > SLOPE_RANGE * std::abs(toTarget().x);
}

void JumpState::start() {
    control().ignoreVelocityDirection = false;
    stage_ = Stage::Crouching;
    tapped_ = node->motionControl->steeredByPress;
    control().jumpDampener = applies(SWIM) ? control().jumpDampenerWater : 1;
    if (applies(SWIM) && !node->waterCollider->surface) {
        applyJumpVelocity();
        return enter(DIVE);
    }
    faceAlong(*node->spatial, toTarget().x);
    setMovement(CharacterMovement::NONE);
    const bool wide = std::abs(toTarget().x) > 0.1 * node->viewport->width();
    setAnim(wide && !node->entity->has<Creature>() ? Anim::JumpSpin : Anim::Jump);
}

void JumpState::update(double) {
    if (enterFirst({HURT}) || (!passesLadders() && enterFirst({CLIMB}))) return;
    if (stage_ == Stage::Crouching) return updateCheckTrigger();
    if (stage_ == Stage::Rising && node->motion->velocity.y < 0) return rising();
    stage_ = Stage::Falling;
    updateCheckLand();
}

// A tap catches hold of a ladder only to climb up it. On the way to any other place he would stay hanging there.
bool JumpState::passesLadders() const {
    return node->motionControl->steeredByPress && !inputHeld() && tappedWay() >= 0;
}

void JumpState::updateCheckTrigger() {
    const bool spins = isPlaying(Anim::JumpSpin);
    if (!spins && !isPlaying(Anim::Jump)) return;
    // A popup or a story has come between the press and the take-off, and the finger has pointed elsewhere since.
    if (tapped_ && !node->motionControl->steeredByPress && !hasTarget()) return enter(STAND);
    if (node->timeline->currentIndex < node->timeline->getLabelIndex("trigger")) return;

    control().ignoreVelocityDirection = true;
    stage_ = Stage::Rising;
    if (spins) {
        control().spinSpeed = control().spinJumpRotation;
        control().setSpinning(true);
        control().spinEnd = false;
    }
    applyJumpVelocity();
    setMovement(CharacterMovement::AIR);
}

void JumpState::updateCheckLand() {
    if (onPlatform()) {
        if (speed() > control().runSpeed) directionByVelocity();
        touchDown();
        enter(LAND);
    } else if (applies(SWIM)) enter(LAND);
    else if (node->motion->velocity.y < 0) enterFirst({FALL}); // Something has thrown it up again.
}

void JumpState::applyJumpVelocity() {
    node->motion->velocity = takeOffVelocity(control().jumpDampener);
    directionByVelocity();
}

// A wide jump gets at least as much height as width.
Point JumpState::takeOffVelocity(double dampener) {
    const double sideways = toTarget().x / (0.5 * node->viewport->width());
    double upwards = toTarget().y / (0.2 * node->viewport->height());
    if (std::abs(sideways) > std::abs(upwards)) upwards = -std::abs(sideways);
    return Point{std::clamp(sideways, -0.365, 0.365), std::clamp(upwards, -1.0, -0.33)} *
           (-control().jumpVelocity * dampener);
}

} // namespace game
