/*
 * Replaces the scene's player with a character made of a single clip, and adds a second one that
 * follows it. The work is a coroutine: it loads the art, removes the old player, builds both
 * characters through addCharacter, and only then calls ExampleScene::loaded, because the override
 * of loaded does nothing but start it.
 */
#include "game/scenes/examples/customCharacter/CustomCharacter.h"

#include "engine/ShellApi.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/CharacterMovement.h"
#include "game/group/CameraGroup.h"
#include "game/group/CharacterGroup.h"
#include "game/scenes/examples/customCharacter/CustomCharacterAnimationSystem.h"
#include "game/scenes/examples/customCharacter/CustomCharacterCreator.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Clip.h"

namespace game::examples {

Story CustomCharacter::replaceCharacters() {
    addSystem<CustomCharacterAnimationSystem>(SystemPriorities::autoAnim);
    // The list is a local of the coroutine, so it stays alive while the load is awaited.
    const std::vector<std::string> files{"character.swf"};
    await(loadFiles(files));
    // The old player goes first, as the new entity takes over the id "player".
    remove(player());

    const Ref<Entity> avatar = addCharacter("player", {636, 738});
    shellApi->player = avatar;
    avatar->add<ItemCollider>();
    // It has no states that would choose a mode for it. This one steers it and lets it fall.
    avatar->get<CharacterMovement>()->setState(CharacterMovement::AIR);
    MotionUtils::followInputEntity(avatar, shellApi->inputEntity);
    SceneUtil::setCameraTarget(this, avatar);

    const Ref<Entity> hans = addCharacter("hans", {836, 738});
    CharUtils::setScale(hans, 0.8);
    ExampleScene::loaded();
    EntityUtils::followTarget(hans, avatar);
}

Ref<Entity> CustomCharacter::addCharacter(const std::string& id, Point position) {
    // If the asset yields no clip, an empty one takes its place, so that the creator gets a
    // display object to put in the container.
    const Ref<Clip> art = getAsset("character.swf").clip();
    const Ref<Entity> entity = CustomCharacterCreator::create(hitContainer(), art ? art : make<Clip>(), position, id);
    addEntity(entity);
    CharacterGroup::of(*this)->addFSM(*entity);
    return entity;
}

} // namespace game::examples
