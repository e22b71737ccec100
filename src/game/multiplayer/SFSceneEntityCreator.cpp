/*
 * Turns a user of the room into a character of the scene. The user's name becomes the entity's id,
 * so it is checked first; then the character data is filled in and the scene's CharacterGroup
 * builds the character. The caller gets the entity at once, while the sleep settings wait until
 * its rig has loaded.
 */
#include "game/multiplayer/SFSceneEntityCreator.h"

#include "engine/components/Display.h"
#include "engine/components/Sleep.h"
#include "game/components/character/RigCharacter.h"
#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/SFScenePlayer.h"
#include "game/multiplayer/untrusted.h"
#include "game/scene/template/GameScene.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Container.h"

namespace game::SFSceneEntityCreator {

namespace {

// Some ids have a meaning although no entity has them yet.
bool isTaken(const GameScene& scene, std::string_view id) {
    // A match would give two entities the same id. The prefix rules out longer names too, such as
    // "npc_friend2".
    return scene.getEntityById(id) || id == SceneUtil::TIMER_ID || id == SceneUtil::SAVE_ICON ||
           id.starts_with("npc_friend");
}

Ref<Entity> createMarker(GameScene& scene, const RoomUser& user) {
    const auto art = make<Container>();
    // The own marker is light blue and those of the others are light green.
    art->drawing().beginFill(user.isMe ? 0x33CCFF : 0x66FF99, 0.7).circle(0, 0, 30).endFill();
    const Ref<Entity> marker = EntityUtils::createMovingEntity(&scene, art, scene.hitContainer());
    marker->get<Display>()->disableMouse();
    return marker;
}

void setSleep(Entity& character) {
    // With DEBUG off, the own double sleeps and cannot be costumized. With DEBUG on, it is treated
    // like anyone else's character.
    const bool hidden = character.get<SFScenePlayer>()->user->isMe && !SFSceneGroup::DEBUG;
    Sleep& sleep = *character.get<Sleep>();
    sleep.sleeping = hidden;
    sleep.ignoreOffscreenSleep = true;
    if (hidden) character.get<RigCharacter>()->costumizable = false;
}

} // namespace

Ref<Entity> createSFPlayerEntity(GameScene& scene, const Ref<RoomUser>& user, const KeyedObject* state,
                                 CharacterCallback onLoaded) {
    if (isTaken(scene, user->name)) return nullptr;
    const auto data = make<CharacterData>();
    data->id = user->name;
    data->look = untrusted::lookOf(*user);
    data->dynamicParts = true; // The next look may have parts that this one lacks.
    data->position = Point{};
    data->direction = CharUtils::DIRECTION_RIGHT;

    const Ref<Entity> character = CharacterGroup::of(scene)->createNpcFromData(data, std::move(onLoaded));
    // setSleep() reads the user from this component, so it must be there when loading ends.
    SFScenePlayer* player = character->add<SFScenePlayer>(user);
    if (state) player->state_obj = *state;
    if (SFSceneGroup::DEBUG) player->spatial_debug = createMarker(scene, *user);
    // The character is bound weakly, so that a listener on its own component does not keep it
    // alive.
    character->get<RigCharacter>()->loadComplete.addOnce(
        player, [](const Weak<Entity>& loaded) { setSleep(*loaded.get()); }, Weak<Entity>(character));
    return character;
}

Ref<Entity> createSFObjectEntity() { return make<Entity>(); }

} // namespace game::SFSceneEntityCreator
