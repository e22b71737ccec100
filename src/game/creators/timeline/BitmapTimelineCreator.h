#pragma once
// Converts clips that are expensive to render into bitmap sequences, rasterising each frame once. The timeline stays on
// its first frame until it is played.
//
//     BitmapTimelineCreator::convertToBitmapTimeline(waterfall, {.quality = PerformanceUtils::defaultBitmapQuality});
//     waterfall->get<Timeline>()->play();

#include "game/components/timeline/BitmapSequence.h"
#include "vessa/Entity.h"

namespace platform {
class Clip;
}
namespace engine {
class Group;
}

namespace game::BitmapTimelineCreator {

struct Options {
    // The group that runs the timeline. Defaults to the entity's.
    Group* group = nullptr;
    Clip* clip = nullptr; // Defaults to the entity's display object.
    double quality = 1;   // Pixels per unit.
    // An existing sequence to share. Its quality overrides the one above.
    BitmapSequence* sequence = nullptr;
    bool transparent = true;
    // Whether the bitmap replaces the clip. Otherwise it is added on top of the clip's siblings.
    bool swap = true;
    int frameRate = 32;
};
void convertToBitmapTimeline(const Ref<Entity>&, const Options& options = {});
// Does the same for a new entity.
Ref<Entity> createBitmapTimeline(Group*, Clip*, const Options& options = {});

// Rasterises every frame, and leaves the clip on its last one.
[[nodiscard]] Ref<BitmapSequence> createSequence(Clip&, bool transparent = true, double quality = 1);

} // namespace game::BitmapTimelineCreator
