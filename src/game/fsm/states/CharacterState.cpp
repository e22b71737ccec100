/*
 * Holds the helpers with which concrete states pick their successor, request animations and read
 * the character's surroundings. They all work through the node, so they need a state that is bound
 * to an entity. Shared flags such as animEnded and spinEnd live in the CharacterMotionControl,
 * while awaited_ belongs to the state.
 */
#include "game/fsm/states/CharacterState.h"

#include "game/util/CharUtils.h"
#include "game/util/facing.h"

namespace game {

void CharacterState::directionByVelocity() { faceAlong(*node->spatial, node->motion->velocity.x); }

// The order of the list is the priority: with {HURT, FALL}, a character to which both apply gets
// HURT.
bool CharacterState::enterFirst(std::initializer_list<std::string_view> states) {
    for (const std::string_view state : states)
        if (applies(state)) {
            // This exits the calling state at once, so its update() should return when the result
            // is true.
            enter(state);
            return true;
        }
    return false;
}

void CharacterState::setAnim(Anim animation, NotifyEnd notify) {
    if (!node->primary) return;
    // States can change faster than animations, so a state that was left a moment ago may have a request pending.
    node->primary->setNext(isPlaying(animation) ? Anim::None : animation);
    if (!notify) return;
    // An animation that already stands at its end is reported now instead of being waited for.
    if (isPlaying(animation) && node->primary->end()) {
        control().animEnded = true;
        return;
    }
    awaited_ = animation;
    node->primary->ended.add(this, &CharacterState::animationEnded);
}

void CharacterState::animationEnded(Animation& ended) {
    // The signal reports any animation that ends, so others are ignored and the listener stays.
    // The node is null once the state is destroyed.
    if (!node || ended.id != awaited_) return;
    control().animEnded = true;
    node->primary->ended.remove(this, &CharacterState::animationEnded);
}

bool CharacterState::isPlaying(Anim animation) const { return node->primary->currentId() == animation; }

bool CharacterState::atLastFrame(Anim animation) const { return CharUtils::animAtLastFrame(node->entity, animation); }

void CharacterState::moveFacingForward(CharacterMovement::Mode mode) {
    control().ignoreVelocityDirection = false;
    control().directionByVelocity = true;
    setMovement(mode);
}

void CharacterState::resetMotion() {
    node->motion->maxVelocity = {control().maxVelocityX, control().maxVelocityY};
    node->motion->friction.x = 0;
}

void CharacterState::finishSpin() {
    // The sign is the direction: with a spinLandRotation of 700, a speed of -300 becomes -700, and
    // 0 becomes 700.
    control().spinSpeed = control().spinSpeed < 0 ? -control().spinLandRotation : control().spinLandRotation;
    control().spinEnd = true;
}

bool CharacterState::targetIsBelow() const {
    // Distances count from the character's origin, so the bottom of its edge must be added to
    // reach the feet.
    return toTarget().y > node->edge->rectangle.bottom() + control().duckBufferY &&
           std::abs(toTarget().x) < control().duckDeltaX;
}

bool CharacterState::tapsLadderBelow() const {
    return node->climbCollider->isAtTop && node->motionControl->steeredByPress && targetIsBelow();
}

// Returns whether the last tap was on the ladder above (-1) or below (1) the character.
int CharacterState::tappedWay() const {
    constexpr double reach = 100; // He catches hold of the ladder from its side.
    const Point way = toTarget();
    if (!node->motionControl->steeredByPress || std::abs(way.x) > reach) return 0;
    if (way.y < 0) return -1;
    // With a bottom of 60, a tap at y 80 gives 1, at -20 gives -1, and at 30, on the body, gives
    // 0.
    return way.y > node->edge->rectangle.bottom() ? 1 : 0;
}

bool CharacterState::groundHasFriction() const { return CharUtils::getFriction(node->entity).has_value(); }

} // namespace game
