/*
 * Pairs a button with the timeline that draws it and updates it at postUpdate priority.
 */
#pragma once
#include "game/components/timeline/Timeline.h"
#include "game/components/ui/Button.h"
#include "game/components/ui/ToolTip.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct ButtonNode : Node {
    Slot<Button> button;
    Slot<Timeline> timeline;
    // Optional, so buttons without a tooltip match too; updateNode tests it before use.
    Maybe<ToolTip> toolTip;
};

// Shows the frame that matches each button's state.
class ButtonSystem : public ListIteratingSystem<ButtonNode> {
public:
    ButtonSystem() : ListIteratingSystem(SystemPriorities::postUpdate) {}

private:
    void updateNode(ButtonNode&, double time) override;
};

} // namespace game
