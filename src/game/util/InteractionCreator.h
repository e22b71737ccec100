#pragma once
#include "game/gameNamespace.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Entity.h"

namespace engine {
class Interaction;
}

// Lets entities hear the pointer and the keys.
namespace game::InteractionCreator {

using InputKinds = std::vector<InputKind>;
inline const InputKinds pointerKinds = {InputKind::Click, InputKind::Down, InputKind::Out,
                                        InputKind::Over,  InputKind::Up,   InputKind::ReleaseOutside};

// On the entity's art, or on another object. A new Interaction takes the place of one that is there.
Ref<Interaction> addToEntity(const Ref<Entity>&, const InputKinds& = pointerKinds, DisplayObject* target = nullptr);
void addToComponent(DisplayObject* target, const InputKinds&, Interaction*); // further kinds
// The one that it has, or a new one; in any case it hears this. None without art.
Ref<Interaction> hearing(const Ref<Entity>&, InputKind);

// The art was replaced: what was heard there is heard on the new one, and listeners stay.
void refresh(const Ref<Entity>&, DisplayObject* target = nullptr);

} // namespace game::InteractionCreator
