#pragma once
#include "engine/components/Motion.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/components/motion/Navigation.h"
#include "vessa/GameSystem.h"

namespace game {

struct NavigationNode : Node {
    Slot<Navigation> navigation;
    Slot<Spatial> spatial;
    Slot<MotionControl> motionControl;
    Slot<MotionTarget> motionTarget;
    Slot<Motion> motion;
};

// Advances entities from waypoint to waypoint.
class NavigationSystem : public GameSystem<NavigationNode> {
public:
    NavigationSystem() : GameSystem(SystemPriorities::update) {}

    bool debug() const { return debug_; }
    void setDebug(bool debug); // Draws the waypoints of each path that starts from now on.

private:
    void updateNode(NavigationNode&, double time) override;
    void nodeRemoved(NavigationNode& node) override { node.navigation->destroy(); }
    void goTo(NavigationNode&, int index) const;
    static void mark(NavigationNode&, int next);
    bool debug_ = false;
};

} // namespace game
