/*
 * Loads the game's configuration and hands the parsed data to a new scene manager, from which
 * later steps read it. The step fails, naming the file at fault, if the default scene cannot be
 * resolved or the style file is absent. How scene classes are assigned is a separate method, so
 * that the QV step can replace just that part.
 */
#include "app/steps/steps.h"
#include "game/data/character/PartDefaults.h"
#include "game/data/game/GameParser.h"
#include "game/managers/SceneManager.h"
#include "game/managers/TextManager.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"

namespace app {

Story ConfigureGame::build() {
    const std::string path = gameFile("game.xml");
    trace("ConfigureGame Step :: loading game config file at: {}", path);
    // The tool tips and part defaults are not used here: CreateGame fetches them later without
    // loading them itself.
    await(shellApi->loadFiles({path, toolTipFile, styleFile, std::string(PartDefaults::FILE_PATH)}));
    const Xml file = shellApi->getFile(path, true);
    const Ref<GameData> game = GameParser::parse(file);
    // The default scene must be valid because GetFirstScene falls back to it without checking it
    // again.
    if (!SceneTarget(game->defaultScene)) co_return failed(path);
    if (!shellApi->getFile(styleFile)) co_return failed(styleFile);
    configureGame(file, game);
    co_return built();
}

void ConfigureGame::configureGame(const Xml& file, const Ref<GameData>& game) {
    assignSceneClasses(file, *game);
    shellApi->addManager(make<SceneManager>());
    shellApi->sceneManager()->setGameData(game);
}

static Class* sceneClassWithId(const Xml& file, std::string_view id) {
    for (const Xml& scene : file.children("sceneClass"))
        if (scene.attribute("id") == id) return classNamed(scene.text(), Kind::Scene);
    return nullptr;
}

void ConfigureGame::assignSceneClasses(const Xml& file, GameData& game) {
    // A configuration without any such entry leaves the three classes as GameData has them.
    if (!file.child("sceneClass")) return;
    for (const auto& [id, scene] :
         {std::pair{"home", &game.homeClass}, {"map", &game.mapClass}, {"store", &game.storeClass}}) {
        *scene = sceneClassWithId(file, id);
        // Stops at the first gap: if "map" has no class, "store" is not looked up. The step itself
        // goes on.
        if (!*scene) return trace("ConfigureGame :: Error : undable to define class, error: there is no {} scene", id);
    }
}

// Needs only the map. If its entry is absent the class becomes null, and nothing is logged.
void QVConfigureGame::assignSceneClasses(const Xml& file, GameData& game) {
    game.mapClass = sceneClassWithId(file, "map");
}

} // namespace app
