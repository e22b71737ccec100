#pragma once
#include "game/group/CharacterGroup.h"
#include "platform/net/Room.h"

namespace game {
class GameScene;
}

namespace game::SFSceneEntityCreator {

// Creates a user's character, with an SFScenePlayer, at the scene's origin. Its id is the user's name. Returns null if
// the scene has an entity with that id already. A character that is removed before it has loaded calls no callback.
Ref<Entity> createSFPlayerEntity(GameScene& scene, const Ref<RoomUser>& user, const KeyedObject* state = nullptr,
                                 CharacterCallback onLoaded = {});

// Creates an empty entity for an object of a shared scene.
[[nodiscard]] Ref<Entity> createSFObjectEntity();

} // namespace game::SFSceneEntityCreator
