/*
 * Hosts the ball game in a platformer scene, with the player and a following character as catchers
 * of equal size.
 */
#include "game/scenes/examples/bounceMaster/BounceMaster.h"

#include "game/data/scene/SceneData.h"
#include "game/group/walking.h"
#include "game/scenes/examples/bounceMaster/BounceMasterGroup.h"
#include "game/util/CharUtils.h"

namespace game::examples {

void BounceMaster::loaded() {
    PlatformerGameScene::loaded();
    // The scene's data must have camera limits, because their width and height become the size of
    // the game.
    const Rectangle limits = *sceneData->cameraLimits;
    const auto game = addChildGroup(make<BounceMasterGroup>());
    game->setupGroup(hitContainer(), *hitContainer(), {limits.width, limits.height});
    game->makeCatcher(player(), {100, 50});
    game->makeCatcher(character("npc"), {100, 50});
    CharUtils::followEntity(character("npc"), player());
}

} // namespace game::examples
