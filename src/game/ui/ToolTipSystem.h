#pragma once
#include "engine/components/Display.h"
#include "engine/components/Tween.h"
#include "game/components/character/PlayerNode.h"
#include "game/components/ui/ToolTip.h"
#include "game/gameNamespace.h"
#include "vessa/Nodes.h"
#include "vessa/System.h"

namespace game {

class Input;

struct ToolTipNode : Node {
    Slot<ToolTip> toolTip;
    Slot<Spatial> spatial;
    Slot<Display> display;
    Slot<FloatingToolTip> floating;
    Slot<Tween> tween;
};

// Fades a tooltip's icon in for a moment when the player comes near it: once each time the tooltip wakes, and for a way
// out also whenever a held finger can't lead him any further. It belongs to the ToolTipView, which loads the icons.
class ToolTipSystem : public System {
public:
    ToolTipSystem() : System(SystemPriorities::moveComplete) {}
    void update(double time) override;

private:
    void sweep(ToolTipNode& node, Point player);
    bool isHeldUp(const Input& input, Point player);

    Nodes<ToolTipNode> toolTips_{this};
    Nodes<PlayerNode> players_{this};
    int wait_ = 0;             // Updates to skip before the next sweep.
    bool inputLocked_ = false; // Then no hand points at what can't be tapped.
    Point lastPlace_;          // Of the player, at the last sweep.
    bool isHeldUp_ = false;
};

} // namespace game
