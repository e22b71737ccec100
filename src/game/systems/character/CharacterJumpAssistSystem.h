/*
 * Pairs the player's jump trigger with an indicator that lives on another entity, which is why the
 * system keeps a second node list beside its own.
 */
#pragma once
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "game/components/character/Player.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/JumpTargetIndicator.h"
#include "game/components/timeline/Timeline.h"
#include "vessa/GameSystem.h"

namespace game {

struct CharacterJumpAssistNode : Node {
    Slot<CharacterMotionControl> charMotionControl;
    // The update doesn't read this; it limits the match to entities that have a Player.
    Slot<Player> player;
};

struct JumpTargetIndicatorNode : Node {
    Slot<Display> display;
    Slot<Spatial> spatial;
    Slot<JumpTargetIndicator> jumpTargetIndicator;
    Slot<Timeline> timeline;
};

// On touch devices, marks the point to which a tap makes the player jump.
class CharacterJumpAssistSystem : public GameSystem<CharacterJumpAssistNode> {
public:
    CharacterJumpAssistSystem() : GameSystem(SystemPriorities::moveControl) {}

private:
    void updateNode(CharacterJumpAssistNode&, double time) override;

    // The update uses the head alone, and does nothing while the list is empty.
    Nodes<JumpTargetIndicatorNode> indicators_{this};
};

} // namespace game
