/*
 * Runs clips as timelines, one assembled from components and the others through TimelineUtils.
 * loaded() adds the three timeline systems first, then hands over the clips that the base class
 * has made ready.
 */
#include "game/scenes/examples/timelineAnimation/TimelineAnimation.h"

#include "game/components/timeline/Timeline.h"
#include "game/components/timeline/TimelineClip.h"
#include "game/components/timeline/TimelineMaster.h"
#include "game/systems/timeline/TimelineClipSystem.h"
#include "game/systems/timeline/TimelineControlSystem.h"
#include "game/systems/timeline/TimelineVariableSystem.h"
#include "game/util/TimelineUtils.h"
#include "platform/display/Clip.h"

namespace game::examples {

void TimelineAnimation::loaded() {
    ExampleScene::loaded();
    addSystem<TimelineControlSystem>();
    addSystem<TimelineClipSystem>();
    addSystem<TimelineVariableSystem>();

    convertByHand(*art("ball1"));
    // No rate is given here, so this ball runs at the default of convertClip().
    TimelineUtils::convertClip(art("ball2"), {.group = this});
    for (const auto& [name, rate] : {std::pair{"ball3", 64}, {"ball4", 32}, {"ball5", 16}, {"ball6", 64}})
        TimelineUtils::convertClip(art(name), {.group = this, .frameRate = rate});
}

// The frames are parsed into the timeline before the clip is stopped on frame 1 and the timeline
// is reset. The entity joins the scene last, when it is complete.
void TimelineAnimation::convertByHand(Clip& clip) {
    const auto entity = make<Entity>();
    Timeline* timeline = entity->add<Timeline>();
    entity->add<TimelineMaster>();
    entity->add<TimelineClip>(&clip);
    TimelineUtils::parseMovieClip(*timeline, clip);
    clip.gotoAndStop(1);
    timeline->reset(true);
    addEntity(entity);
}

} // namespace game::examples
