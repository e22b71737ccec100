/*
 * Hands out the activity cards, starts the frame ticker and begins loading the first scene that
 * the game data names.
 */
#include "app/Shell.h"
#include "app/steps/steps.h"
#include "game/data/game/GameData.h"
#include "game/managers/ItemManager.h"
#include "game/managers/SceneManager.h"

namespace app {

Story QVStart::build() {
    shellApi->itemManager()->giveActivityCards();
    shell->tickProvider->start();
    shellApi->loadScene(shellApi->sceneManager()->gameData()->firstScene);
    co_return built();
}

} // namespace app
