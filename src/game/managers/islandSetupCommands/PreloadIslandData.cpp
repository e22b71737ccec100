/*
 * Points the shell at the requested island and scene, and loads the island's files before the step
 * completes. When the island changes, the old scene is first paused and cut off from events. A
 * change within an island, or to the island "custom", completes without loading. The path
 * functions also serve the steps that read the files later, so both sides use the same paths.
 */
#include "engine/ShellApi.h"
#include "engine/group/DisplayGroup.h"
#include "game/data/game/GameData.h"
#include "game/managers/SceneManager.h"
#include "game/managers/islandSetupCommands/islandFiles.h"
#include "game/managers/islandSetupCommands/islandSteps.h"
#include "game/util/SceneUtil.h"
#include "platform/base/trace.h"
#include "platform/data/Value.h"

#include <algorithm>

namespace game {

std::string islandFile(const ShellApi& shell, const std::string& island, const char* name) {
    return shell.dataPrefix() + "scenes/" + island + "/" + name;
}
std::string languageFile(const ShellApi& shell, const std::string& island) {
    return shell.dataPrefix() + "languages/" + shell.preferredLanguage() + "/islands/" + island + "/language.xml";
}

namespace {

// Every group, system, entity and component goes with the current scene. Managers and the like outlive it.
bool belongsToScene(const Object& owner) {
    return dynamic_cast<const Group*>(&owner) || dynamic_cast<const System*>(&owner) ||
           dynamic_cast<const Entity*>(&owner) || dynamic_cast<const Component*>(&owner);
}

// Isolates the old scene from the new island's events; it stays visible until the next one can be created.
void leaveIsland(ShellApi& shell) {
    const Ref<DisplayGroup> scene = shell.sceneGroup();
    if (!scene || !scene->isReady()) return;
    // A value that is still set is kept: going from "ice" by way of "family" to a third island
    // before it is cleared still records "ice".
    if (shell.islandLeft.empty()) shell.islandLeft = shell.island;
    scene->pause();
    SceneUtil::lockInput(scene);
    shell.eventTriggered().removeIf(belongsToScene);
}

bool hasData(const SceneChange& change) {
    const std::vector<std::string>& islands = change.shellApi->sceneManager()->gameData()->islands;
    // On a listed island only the scene "ClosedArena" goes without the data files. An unlisted
    // island goes without them too, but the language file is requested in both cases.
    if (std::ranges::find(islands, change.island) != islands.end()) return change.sceneName != "ClosedArena";
    trace(" :: WARNING : island:{} not in list of valid islands: {}", change.island,
          Value(Value::List(islands.begin(), islands.end())).text());
    return false;
}

} // namespace

void PreloadIslandData::execute() {
    // Must run before the assignment below, or leaveIsland() would record the new island as the
    // one left.
    if (change->newIsland) leaveIsland(*shellApi);
    shellApi->island = change->island;
    shellApi->sceneName = change->sceneName;
    if (!change->newIsland || change->island == "custom") return complete();

    std::vector<std::string> files{languageFile(*shellApi, change->island)};
    if (hasData(*change))
        for (const char* name : {"island.xml", "eventGroups.xml"})
            files.push_back(islandFile(*shellApi, change->island, name));
    shellApi->loadFiles(files).then(this, [this] { complete(); });
}

} // namespace game
