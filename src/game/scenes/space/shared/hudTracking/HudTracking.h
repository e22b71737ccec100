#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/display/Container.h"
#include "platform/paint/color.h"
#include "vessa/Component.h"

namespace game::space {

// Lets the detector's monitor draw a wave, which swings the faster the nearer the entity is to the target.
class HudTracking : public Component {
public:
    HudTracking(Container* monitor, Spatial* target, Color color) : monitor(monitor), target(target), color(color) {}

    Ref<Container> monitor;
    Ref<Spatial> target;
    Color color;

private:
    friend class HudTrackingSystem;
    std::vector<Ref<Container>> pieces_; // The wave scrolls to the left in pieces. The last one is being drawn.
    int frames_ = 0;                     // How long that has been drawn.
    double phase_ = 0, phaseStep_ = 0.02, amplitude_ = 0;
};

} // namespace game::space
