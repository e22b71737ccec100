#pragma once
// Clips that are costly to draw, played as pictures: each frame is painted once. The timeline stands on its first frame
// until somebody plays it.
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
    Group* group = nullptr;             // that runs it; else the entity's
    Clip* clip = nullptr;               // else what the entity shows
    double quality = 1;                 // pixels for a unit
    BitmapSequence* sequence = nullptr; // pictures that are there already, with their own quality
    bool transparent = true;
    bool swap = true; // the pictures take the clip's place, else they lie on top of everything beside it
    int frameRate = 32;
};
void convertToBitmapTimeline(const Ref<Entity>&, const Options& = {});
Ref<Entity> createBitmapTimeline(Group*, Clip*, const Options& = {}); // for a new entity

Ref<BitmapSequence> createSequence(Clip&, double quality = 1, bool transparent = true); // leaves it on its last frame

} // namespace game::BitmapTimelineCreator
