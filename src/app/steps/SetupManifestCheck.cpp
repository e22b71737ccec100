/*
 * Adds the manifest checker where the content includes the map scene's manifest, then loads the
 * manifests of the islands and bundles in "game.xml".
 */
#include "app/steps/steps.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/ManifestCheckManager.h"
#include "engine/util/DataUtils.h"
#include "platform/files/files.h"

namespace app {

Story SetupManifestCheck::build() {
    const std::string manifest = shellApi->dataPrefix() + "scenes/map/" + ManifestCheckManager::MANIFEST_FILE;
    // Without this file the step succeeds at once and adds no checker.
    if (!fileExists("app:/" + manifest)) co_return built();
    shellApi->fileManager()->addManifestChecker();
    const std::string path = gameFile("game.xml");
    // The file has to be cached before getFile() can return it.
    await(shellApi->cacheFile(path));
    const Xml game = shellApi->getFile(path, true);
    if (!game) co_return failed(path);
    await(shellApi->fileManager()->manifestCheckManager()->loadManifests(DataUtils::getArray(game.child("islands")),
                                                                         DataUtils::getArray(game.child("bundles"))));
    co_return built();
}

} // namespace app
