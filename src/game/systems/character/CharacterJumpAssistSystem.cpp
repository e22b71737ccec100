/*
 * Answers a jump trigger by playing the first indicator's animation at the pointer.
 */
#include "game/systems/character/CharacterJumpAssistSystem.h"

#include "platform/display/Container.h"

namespace game {

void CharacterJumpAssistSystem::updateNode(CharacterJumpAssistNode& node, double) {
    // The empty check comes first, so a trigger stays set until there is an indicator to show.
    if (indicators_->empty() || !std::exchange(node.charMotionControl->jumpTargetTrigger, false)) return;
    JumpTargetIndicatorNode& indicator = *indicators_->head();
    indicator.display->visible = true;
    indicator.timeline->gotoAndPlay("animateIn");
    indicator.spatial->setPosition(indicator.display->displayObject->parent()->pointer());
}

} // namespace game
