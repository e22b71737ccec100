#pragma once
// Applies and undoes what a part's current metadata says: hidden parts, components, colours and states.

#include "game/gameNamespace.h"
#include "vessa/Entity.h"

namespace game::partEffects {

void putOn(Entity& part);
void takeOff(Entity& part);

} // namespace game::partEffects
