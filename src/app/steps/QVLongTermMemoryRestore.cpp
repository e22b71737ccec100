/*
 * Opens the saved memory and the profiles, clears the profiles if a reset is asked for, and logs
 * the players that remain.
 */
#include "app/AppConfig.h"
#include "app/SaveWarning.h"
#include "app/Shell.h"
#include "app/steps/steps.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/trace.h"

namespace app {

Story QVLongTermMemoryRestore::build() {
    shellApi->addManager(make<LongTermMemoryManager>());
    const auto warnPlayer = [this](const std::string& reason) {
        shell->stage->add(make<SaveWarning>(*shell->stage, reason));
    };
    // Connected before the profiles are opened, so their failed writes count too. Only the first
    // failure puts up a warning.
    shellApi->longTermMemoryManager()->store()->writeFailed.addOnce(this, warnPlayer);
    shellApi->addManager(make<ProfileManager>());
    const auto players = shellApi->getManager<ProfileManager>();
    // Clearing comes before the loop, so a reset start lists no old players.
    if (AppConfig::resetData) players->clear();
    for (const auto& [login, player] : players->profiles())
        trace("QVLongTermMemoryRestore :: a player on island {}, scene {}", player->island, player->scene);
    co_return built();
}

} // namespace app
