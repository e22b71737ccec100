#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/components/TargetSpatial.h"
#include "game/components/character/PlayerNode.h"
#include "game/components/input/Input.h"
#include "game/components/timeline/Timeline.h"
#include "game/components/ui/Cursor.h"
#include "game/components/ui/NavigationArrow.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct NavigationArrowNode : Node {
    Slot<NavigationArrow> navigationArrow;
    Slot<Cursor> cursor;
    Slot<Spatial> spatial;
    Slot<Input> input;
    Slot<Display> display;
    Slot<Timeline> timeline;
    Slot<TargetSpatial> target;
};

// Turns and stretches the arrow between the pointer and the player. On touch devices the arrow is visible only while
// the player walks toward the finger.
class NavigationArrowSystem : public ListIteratingSystem<NavigationArrowNode>, public NeedsShellApi {
public:
    NavigationArrowSystem() : ListIteratingSystem(SystemPriorities::loadAnim) {}

private:
    void updateNode(NavigationArrowNode& node, double time) override;
    void orient(NavigationArrowNode& node, Point fromPlayer);

    Nodes<PlayerNode> players_{this};
    double nearOffset_ = notGiven; // Within this distance the pointer counts as level with the player, or above it.
};

} // namespace game
