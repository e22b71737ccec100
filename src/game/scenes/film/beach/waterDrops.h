#pragma once
#include "game/scene/Character.h"
#include "platform/base/Story.h"

namespace game {
class Scene;
}

namespace game::film {

// Lobzilla spits again and again, until the story is cancelled. He aims at where the player will be in three seconds:
// only who changes his speed stays dry. `vehicle` is what moves, perhaps the player himself. The first drop that hits
// him completes `splashed`.
Story spitAt(Scene& scene, Character player, Thing vehicle, Done splashed);

} // namespace game::film
