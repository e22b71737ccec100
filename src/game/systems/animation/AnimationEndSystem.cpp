/*
 * Judges whether a slot's current animation is over and sets the end flag that the loader and
 * sequence systems read before they move on.
 */
#include "game/systems/animation/AnimationEndSystem.h"

namespace game {

void AnimationEndSystem::updateNode(AnimationSlotNode& node, double) {
    RigAnimation& rigAnim = *node.rigAnim;
    if (!rigAnim.current() || (rigAnim.next() != Anim::None && !rigAnim.waitForEnd)) return;

    const RigAnimationData& data = rigAnim.current()->data;
    const Timeline& timeline = *node.timeline;
    const bool rests = timeline.currentIndex == data.duration() - 1 && !timeline.playing();
    // Because of the short circuit, duration counts down only if neither earlier test holds. A
    // duration of 2 ends the animation at the second frame advance.
    if (std::exchange(rigAnim.manualEnd, false) || (rests && !data.noEnd && !rigAnim.loop) ||
        (rigAnim.duration > 0 && timeline.frameAdvance && --rigAnim.duration == 0)) {
        rigAnim.duration = 0;
        rigAnim.setEnd(true);
    }
}

} // namespace game
