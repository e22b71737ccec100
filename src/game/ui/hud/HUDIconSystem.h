#pragma once
#include "engine/components/Display.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/ui/hud/HUDIcon.h"
#include "platform/base/Signal.h"
#include "vessa/GameSystem.h"

namespace game {

struct HUDIconNode : Node {
    Slot<HUDIcon> icon;
    Slot<Spatial> spatial;
    Slot<Display> display;
    Slot<Motion> motion;
};

// Throws the HUD's menu buttons out and pulls them back, in alternate runs. It only steers: the MotionSystem, which
// must have been added before it, moves them.
class HUDIconSystem : public System {
public:
    HUDIconSystem() : System(SystemPriorities::move, FixedTimestep::motion) {}

    void start() { isActive_ = true; }
    void stop() { isActive_ = false; } // Abandons the run, without dispatching `onComplete`.
    bool isActive() const { return isActive_; }
    void reverse() { spillFlag_ = !spillFlag_; }
    void reset(); // Makes the next run a throw, and drops the listeners.

    Signal<> onComplete; // Dispatched when every button has arrived.

    void addToEngine(Engine&) override { reset(); }
    void removeFromEngine(Engine&) override { onComplete.removeAll(); }
    void update(double time) override;

private:
    // These advance a button by one step, and return whether it has arrived.
    static bool spill(HUDIconNode& node);
    static bool retract(HUDIconNode& node);

    Nodes<HUDIconNode> icons_{this};
    bool isActive_ = false, spillFlag_ = true;
};

} // namespace game
