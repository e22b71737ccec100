#include "app/steps/steps.h"
#include "engine/util/DataUtils.h"
#include "game/data/game/GameData.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/SceneManager.h"
#include "platform/base/trace.h"

namespace app {

std::string savedSceneClass(const ProfileData& player) { return player.scene.substr(0, player.scene.find('|')); }

Story GetFirstScene::build() {
    const Ref<GameData> game = shellApi->sceneManager()->gameData();
    const Ref<ProfileManager> profiles = shellApi->profileManager();
    if (!profiles->active()) profiles->create(std::string(ProfileManager::defaultProfileId), true);
    const Ref<ProfileData> player = profiles->active();
    const std::string before = player->scene;

    if (DataUtils::validString(game->overrideScene)) {
        trace("GetFirstScene Step :: gamedata overrides scene {} with {}", player->scene, game->overrideScene);
        player->scene = game->overrideScene;
    }
    if (const std::string name = savedSceneClass(*player); !SceneTarget(name)) {
        if (name.find('.') == name.npos) trace("GetFirstScene Step :: active scene string is not valid: {}", name);
        else trace("ERROR :: GetFirstScene Step :: profile's active scene does not relate to a valid class: {}", name);
        trace("GetFirstScene Step :: reverting to default scene: {}", game->defaultScene);
        player->scene = game->defaultScene;
    }
    if (player->scene != before) profiles->save();
    co_return built();
}

} // namespace app
