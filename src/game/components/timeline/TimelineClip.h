#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace platform {
class Clip;
}

namespace game {

// The clip that displays the current frame of an entity's Timeline.
class TimelineClip : public Component {
public:
    explicit TimelineClip(Clip* mc = nullptr) : mc(mc) {}
    Ref<Clip> mc;
};

} // namespace game
