/*
 * Switches a slot's animation and announces its end.
 */
#include "game/components/animation/RigAnimation.h"

namespace game {

void RigAnimation::setCurrent(const Ref<Animation>& animation) {
    // Must be read before current_ changes.
    previous_ = currentId();
    current_ = animation;
    next_ = Anim::None;
}

void RigAnimation::setNext(Anim animation) {
    if (animation != currentId()) next_ = animation;
}

void RigAnimation::setEnd(bool end) {
    // Only the change from false to true dispatches; setting it again stays silent.
    const bool ends = end && !end_;
    end_ = end;
    if (end) waitForEnd = false;
    if (ends && current_) ended.dispatchInTurns(*current_);
}

} // namespace game
