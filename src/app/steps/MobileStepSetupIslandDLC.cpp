/*
 * Registers the DLC manager and has it read the lists of packages and check sums, waiting for the
 * answer. Both lists are copied to storage first.
 */
#include "app/AppConfig.h"
#include "app/steps/steps.h"
#include "engine/managers/FileManager.h"
#include "game/managers/DLCManager.h"

namespace app {

Story MobileStepSetupIslandDLC::build() {
    if (AppConfig::ignoreDLC) co_return built();
    shellApi->addManager(make<DLCManager>());
    const std::string packages = "data/dlc/islands.xml", checkSums = "data/dlc/zipCheckSums.xml";
    for (const std::string& list : {packages, checkSums}) shellApi->fileManager()->copyFileToStorage(list);

    Done read;
    const auto answer = [this](bool fine, const Done& read) {
        // The result is reported before the wait is released, so the outcome is settled when the
        // story goes on.
        fine ? built() : failed("data/dlc/*.xml");
        read.finish();
    };
    shellApi->dlcManager()->loadIslandDLCData(packages, checkSums, {this, answer, read});
    await(read);
}

} // namespace app
