/*
 * Loads the game's configuration and gives the parsed data to a new scene manager. The step fails
 * if the first scene cannot be resolved or the style file is absent, and in that case no scene
 * manager is registered.
 */
#include "app/steps/steps.h"
#include "game/data/game/GameParser.h"
#include "game/managers/PartDefaults.h"
#include "game/managers/SceneManager.h"
#include "game/managers/TextManager.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"

namespace app {

Story QVConfigureGame::build() {
    const std::string path = gameFile("game.xml");
    trace("ConfigureGame Step :: loading game config file at: {}", path);
    await(shellApi->loadFiles({path, toolTipFile, styleFile, std::string(PartDefaults::FILE_PATH)}));
    const Xml file = shellApi->getFile(path, true);
    const Ref<GameData> game = GameParser::parse(file);
    if (!SceneTarget(game->firstScene)) co_return failed(path);
    if (!shellApi->getFile(styleFile)) co_return failed(styleFile);
    // The loop runs to the end, so the last "map" entry decides. Without one the class keeps the
    // value it has from the parser.
    for (const Xml& scene : file.children("sceneClass"))
        if (scene.attribute("id") == "map") game->mapClass = classNamed(scene.text(), Kind::Scene);
    shellApi->addManager(make<SceneManager>());
    shellApi->sceneManager()->setGameData(game);
    co_return built();
}

} // namespace app
