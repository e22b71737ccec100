#pragma once
// Makes the knob of a slider:
//
//     const Ref<Entity> knob = SliderCreator::create(art, this, {0, 0, 280, 0}, {.ratio = make<Ratio>(volume)});
//     knob->get<Draggable>()->dragging.add(this, &Settings::volumeChanged);

#include "game/components/ui/Ratio.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

namespace platform {
class Clip;
}
namespace engine {
class Group;
}

namespace game::SliderCreator {

struct Options {
    Ref<Ratio> ratio = {}; // A ratio to share, such as a grid's. Defaults to a new one.
    bool vertical = false, inverse = false;
};
// The knob is a button entity. Its origin runs along the track, which is given in its parent's coordinates.
Ref<Entity> create(Clip* knob, Group* group, const Rectangle& track, const Options& options = {});

} // namespace game::SliderCreator
