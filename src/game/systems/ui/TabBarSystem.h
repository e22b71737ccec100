#pragma once
#include "engine/components/Children.h"
#include "game/components/ui/TabBar.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct TabBarNode : Node {
    Slot<TabBar> tabBar;
    Slot<Children> children;
};

// Keeps tabs edge to edge while their widths change. It runs after the timelines, so that no frame shows a gap.
class TabBarSystem : public ListIteratingSystem<TabBarNode> {
public:
    TabBarSystem() : ListIteratingSystem(SystemPriorities::postRender) {}

    static void layOut(const Children& tabs); // The first tab stays where it is.

private:
    void updateNode(TabBarNode& node, double) override { layOut(*node.children); }
};

} // namespace game
