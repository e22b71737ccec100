#pragma once
// Adds animation layers to a character. To wave while running:
//
//     AnimationSlotCreator::create(player, make<RigAnimation>(Anim::Wave, std::vector<std::string>{"arm1", "hand1"}));

#include "game/components/animation/RigAnimation.h"

namespace game::AnimationSlotCreator {

// Adds a slot above the existing ones and returns its entity. The character must have a Rig and be in a group. If
// `slot` names an index that exists, it logs an error and returns null.
Ref<Entity> create(const Ref<Entity>& character, const Ref<RigAnimation>& animation = nullptr, int slot = -1);

} // namespace game::AnimationSlotCreator
