/*
 * Starts the frame ticker and resumes the game at the scene, position and direction that the
 * current profile holds.
 */
#include "app/Shell.h"
#include "app/steps/steps.h"
#include "game/data/game/GameData.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/ItemManager.h"
#include "game/managers/SceneManager.h"
#include "game/managers/SignIn.h"
#include "game/scenes/start/startScreen/StartScreen.h"
#include "platform/net/PageBridge.h"

namespace app {

Story StartGame::build() {
    shellApi->itemManager()->giveActivityCards();
    shell->tickProvider->start();
    loadFirstScene();
    co_return built();
}

void StartGame::loadFirstScene() {
    const Ref<ProfileData> player = shellApi->currentProfile();
    shellApi->loadScene(savedSceneClass(*player),
                        {.x = player->lastX, .y = player->lastY, .direction = player->lastDirection});
}

void QVStart::loadFirstScene() {
    // A missing cookie means that the player has yet to sign in.
    if (PageBridge::current().cookie(SignIn::CAS_COOKIE_NAME).empty())
        return shellApi->loadScene(&classOf<game::start::StartScreen>);
    // A stored scene that gives no valid target is replaced by the map. No position is passed in
    // either case.
    const SceneTarget last(shellApi->currentProfile()->scene);
    shellApi->loadScene(last ? last : SceneTarget(shellApi->sceneManager()->gameData()->mapClass));
}

} // namespace app
