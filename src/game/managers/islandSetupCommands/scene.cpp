/*
 * Holds steps of a scene change that load files or a scene, check event groups, or store the place
 * to return to. Each completes at once or when its loading ends.
 */
#include "engine/ShellApi.h"
#include "engine/group/DisplayGroup.h"
#include "game/data/ProxyUtils.h"
#include "game/data/scene/SceneData.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/SceneManager.h"
#include "game/managers/islandSetupCommands/islandSteps.h"

namespace game {

void LoadFiles::execute() {
    shellApi->loadFiles(files).then(this, [this] { complete(); });
}

void RestoreFromProfile::execute() {
    if (change->newIsland) shellApi->gameEventManager()->checkEventGroups(change->island);
    complete();
}

void LoadScene::execute() {
    const Ref<SceneManager> scenes = shellApi->sceneManager();
    // Listens before loading starts, so that a scene that is ready at once is not missed. The
    // arrival is moved out of the shared state, so later steps must not rely on it.
    scenes->sceneLoaded.addOnce(this, [this] { complete(); });
    scenes->loadScene(change->scene, std::move(change->arrival));
}

void StoreCurrentScene::execute() {
    const Ref<DisplayGroup> scene = shellApi->sceneGroup();
    const Ref<SceneData> data = ShellApi::dataOfScene(scene.get());
    const Ref<ProfileData> player = shellApi->currentProfile();
    // Otherwise the place stored earlier for the island remains.
    if (data && data->saveLocation && player) {
        player->lastScene[ProxyUtils::getIslandFromScene(scene)] = qualifiedName(scene->exactClass());
        shellApi->profileManager()->save();
    }
    complete();
}

} // namespace game
