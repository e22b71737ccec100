/*
 * Turns the clip by its velocity and sends its own timeline, or that of a named child, to a label.
 */
#include "game/fsm/states/MovieclipState.h"

#include "game/util/TimelineUtils.h"
#include "game/util/facing.h"
#include "platform/base/trace.h"

namespace game {

static void showLabel(Timeline& timeline, std::string_view label, bool play) {
    if (play) timeline.gotoAndPlay(label);
    else timeline.gotoAndStop(label);
}

void MovieclipState::directionByVelocity() { faceAlong(*node->spatial, node->motion->velocity.x); }

void MovieclipState::setLabel(std::string_view label, bool play) {
    // The timeline is optional, and without one the call does nothing.
    if (node->timeline) showLabel(*node->timeline, label, play);
}

void MovieclipState::setChildLabel(std::string_view child, std::string_view label, bool play) {
    // A child that isn't found and a child without a timeline end alike, in a trace and no change.
    const Ref<Entity> clip = TimelineUtils::getChildClip(node->entity, child);
    if (const Ref<Timeline> timeline = clip ? clip->get<Timeline>() : nullptr) showLabel(*timeline, label, play);
    else trace("MovieclipState at: {} ... Couldn't find a timeline on the child entity.", child);
}

} // namespace game
