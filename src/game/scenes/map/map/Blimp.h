#pragma once
#include "engine/components/Spatial.h"
#include "game/components/timeline/Timeline.h"

namespace game::map {

// Marks the blimp, and refers to the shape inside it, which plays the turn and is tilted.
class Blimp : public Component {
public:
    Blimp(Ref<Timeline> timeline, Ref<Spatial> spatial) : timeline(std::move(timeline)), spatial(std::move(spatial)) {}

    Ref<Timeline> timeline;
    Ref<Spatial> spatial;
};

} // namespace game::map
