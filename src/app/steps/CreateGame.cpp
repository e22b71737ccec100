/*
 * Registers the managers that the scenes work with, starts the clock that drives the engine and
 * adds the developer tools. It builds on earlier steps: the scene manager must already hold the
 * game data, the tool tip, style and part files must be loaded, and the group and screen managers
 * must exist. The QV step changes only which island manager is registered.
 */
#include "app/Shell.h"
#include "app/steps/steps.h"
#include "devtools/DevTools.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/LayoutManager.h"
#include "engine/managers/ScreenManager.h"
#include "engine/managers/SoundManager.h"
#include "game/abilities/SpecialAbilityManager.h"
#include "game/data/character/PartDefaults.h"
#include "game/data/ui/ToolTipParser.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/ItemManager.h"
#include "game/managers/LanguageManager.h"
#include "game/managers/QVActivityManager.h"
#include "game/managers/QVIslandManager.h"
#include "game/managers/SceneManager.h"
#include "game/managers/TextManager.h"
#include "game/managers/VariantLibrary.h"
#include "game/ui/hud/MoxRoredorHUD.h"
#include "platform/data/classes.h"

namespace app {

void CreateGame::addIslandManager() { shellApi->addManager<IIslandManager>(make<IslandManager>()); }

void QVCreateGame::addIslandManager() {
    shellApi->addManager(make<QVActivityManager>());
    // Registered under the interface, as in the base step, so the code below reaches either kind
    // through islandManager().
    shellApi->addManager<IIslandManager>(make<QVIslandManager>());
}

Story CreateGame::build() {
    addManagers();
    createDevTools();
    co_return built();
}

void CreateGame::addManagers() {
    addIslandManager();
    shellApi->islandManager()->setGameData(shellApi->sceneManager()->gameData());
    // The class is registered before it is handed to the island manager as the HUD to create.
    registerClass<MoxRoredorHUD>(); // The only HUD that has all of its art.
    shellApi->islandManager()->hudGroupClass = &classOf<MoxRoredorHUD>;
    shellApi->addManager(make<LayoutManager>());
    shellApi->sceneManager()->toolTipData = ToolTipParser::parse(shellApi->getFile(toolTipFile));
    shellApi->addManager(make<SoundManager>());
    shellApi->addManager(make<TextManager>());
    // Fills the text manager with the styles right after it is registered. ConfigureGame has
    // already refused to go on without this file.
    shellApi->textManager()->parse(shellApi->getFile(styleFile));
    shellApi->addManager(make<LanguageManager>());
    shellApi->addManager(make<GameEventManager>());
    shellApi->addManager(make<SpecialAbilityManager>());
    shellApi->addManager(make<ItemManager>());
    shellApi->addManager(make<VariantLibrary>());
    shellApi->addManager(make<PartDefaults>(shellApi->getFile(std::string(PartDefaults::FILE_PATH)).xml()));

    constexpr double maxFrameTime = 1; // In seconds.
    shell->tickProvider = make<FrameTickProvider>(maxFrameTime);
    // From here on, each tick of the provider updates the engine's systems, so this comes after
    // all the managers are in place.
    shell->tickProvider->add(shellApi->groupManager()->systemManager().get(), &Engine::update);
}

void CreateGame::createDevTools() {
    shellApi->devTools = make<DevTools>(shellApi->screenManager()->devToolsContainer, shellApi);
}

} // namespace app
