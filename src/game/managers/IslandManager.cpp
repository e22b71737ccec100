#include "game/managers/IslandManager.h"

#include "engine/ShellApi.h"
#include "game/managers/SceneManager.h"
#include "platform/base/loop.h"

namespace game {

void IslandManager::loadScene(const SceneTarget& scene, Arrival arrival) {
    if (!scene) return later(std::move(arrival.onFailure));
    shellApi->sceneManager()->loadScene(scene, std::move(arrival));
}

Done IslandManager::loadAndSetupDataForIsland(const std::string&) { return Done::already(); }

} // namespace game
