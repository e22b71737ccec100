/*
 * Makes sure that there is an active profile and that its scene can be opened. A scene forced by
 * the game data replaces the saved one, and a scene that does not resolve gives way to the
 * default. The profile is saved only if one of these changes was made.
 */
#include "app/steps/steps.h"
#include "engine/util/DataUtils.h"
#include "game/data/game/GameData.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/SceneManager.h"
#include "platform/base/trace.h"

namespace app {

// Cuts at the first bar: "a.b.Home|10|20" gives "a.b.Home". Without a bar, find returns npos and
// the whole text is taken.
std::string savedSceneClass(const ProfileData& player) { return player.scene.substr(0, player.scene.find('|')); }

Story GetFirstScene::build() {
    const Ref<ProfileManager> profiles = shellApi->profileManager();
    if (!profiles->active()) profiles->create(std::string(ProfileManager::defaultProfileId), true);
    checkActiveScene();
    co_return built();
}

void GetFirstScene::checkActiveScene() {
    const std::string& forced = shellApi->sceneManager()->gameData()->overrideScene;
    const bool overridden = DataUtils::validString(forced);
    if (overridden) {
        const Ref<ProfileData> player = shellApi->currentProfile();
        trace("GetFirstScene Step :: gamedata overrides scene {} with {}", player->scene, forced);
        player->scene = forced;
    }
    // The check must stand first, because it also repairs the scene: with the operands swapped, an
    // override would skip it. A forced scene that is invalid therefore ends up as the default too.
    if (!checkActiveSceneValid() || overridden) shellApi->profileManager()->save();
}

bool GetFirstScene::checkActiveSceneValid() {
    const Ref<ProfileData> player = shellApi->currentProfile();
    const std::string name = savedSceneClass(*player);
    // A class name needs a dot to be looked up at all, so an empty scene, as well as one without a
    // package, goes to the default.
    if (name.find('.') == name.npos) trace("GetFirstScene Step :: active scene string is not valid: {}", name);
    else if (SceneTarget(name)) return true;
    else trace("ERROR :: GetFirstScene Step :: profile's active scene does not relate to a valid class: {}", name);
    player->scene = shellApi->sceneManager()->gameData()->defaultScene;
    trace("GetFirstScene Step :: reverting to default scene: {}", player->scene);
    return false;
}

} // namespace app
