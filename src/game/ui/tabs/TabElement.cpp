/*
 * Moves a tab's clip between its closed and opened looks, by a jump or by playing the animation
 * that leads there.
 */
#include "game/ui/tabs/TabElement.h"

#include "game/components/timeline/Timeline.h"

namespace game {

void TabElement::setOpened(bool opened) { buttonEntity->get<Timeline>()->gotoAndStop(opened ? OPENED : CLOSED); }

Done TabElement::play(const char* start, const char* end) {
    const Ref<Timeline> timeline = buttonEntity->get<Timeline>();
    // A clip without the start label jumps to the end look, so callers need not know whether it is
    // animated.
    if (timeline->getLabelIndex(start) < 0) {
        timeline->gotoAndStop(end);
        return Done::already();
    }
    timeline->gotoAndPlay(start);
    return timeline->reaches(end);
}

} // namespace game
