#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "game/components/Light.h"
#include "vessa/GameSystem.h"

namespace game {

struct LightNode : Node {
    Slot<Light> light;
    Slot<Spatial> spatial;
};

struct LightOverlayNode : Node {
    Slot<LightOverlay> lightOverlay;
    Slot<Display> display;
    Slot<Spatial> spatial;
};

// Redraws the darkness with a hole for each light. Below 30 frames per second it does so only every third frame.
class LightSystem : public System, public NeedsShellApi {
public:
    LightSystem() : System(SystemPriorities::moveComplete) {}
    void update(double time) override;

private:
    void redraw(LightOverlayNode& overlay);

    Nodes<LightNode> lights_{this};
    Nodes<LightOverlayNode> overlays_{this};
    double skippedTime_ = 0;
};

} // namespace game
