/*
 * Attaches the pointer handlers to one container at a time and decides when input is locked.
 * Scoped locks are counted twice, in total and as suspended, and the pointer is freed once the two
 * counts are equal.
 */
#include "game/components/input/Input.h"

#include "platform/display/Stage.h"

namespace game {

void Input::addInput(Container* container) {
    // Must come before the assignment, since it detaches the handlers from the old container_.
    removeAllSignals();
    container_ = container;
    container->input(InputKind::Down).add(this, &Input::handleInputDown);
    container->input(InputKind::Up).add(this, &Input::handleInputUp);
    container->input(InputKind::ReleaseOutside).add(this, &Input::handleInputUp);
}

void Input::removeAllSignals() {
    inputDown.removeAll();
    inputUp.removeAll();
    const Ref<Container> container = std::exchange(container_, nullptr);
    if (!container) return;
    container->input(InputKind::Down).remove(this, &Input::handleInputDown);
    container->input(InputKind::Up).remove(this, &Input::handleInputUp);
    container->input(InputKind::ReleaseOutside).remove(this, &Input::handleInputUp);
}

void Input::interrupt() {
    ++interruptions;
    if (const Ref<Stage> stage = container_ ? container_->stage() : nullptr) stage->press().interrupt();
}

void Input::setLocked(bool lock, bool freezePosition) {
    if (lock && !lockInput) interrupt();
    // Unlocking clears too, so that events buffered during the lock are not applied afterwards.
    if (lock || lockInput) {
        inputActive = inputStateDown = inputStateChange = pressBegan = false;
        pressAge = notGiven;
    }
    lockInput = lock;
    lockPosition = freezePosition;
}

void Input::addScopedLock(bool holderIsPaused) {
    ++scopedLocks;
    if (holderIsPaused && suspensions_ > 0) ++suspendedLocks_;
    else setLocked(true);
}

void Input::releaseScopedLock() {
    // The total drops first and caps the suspended count: 2 and 2 become 1 and 1, which unlocks.
    suspendedLocks_ = std::min(suspendedLocks_, --scopedLocks);
    if (scopedLocks == suspendedLocks_) setLocked(false);
}

void Input::suspendScopedLocks() {
    ++suspensions_;
    interrupt();
    // A nested suspension finds the counts equal already and leaves the lock alone.
    if (std::exchange(suspendedLocks_, scopedLocks) < scopedLocks) setLocked(false);
}

void Input::resumeScopedLocks() {
    // Only the last resume locks again, and only if suspended locks remain.
    if (--suspensions_ == 0 && std::exchange(suspendedLocks_, 0) > 0) setLocked(true);
}

} // namespace game
