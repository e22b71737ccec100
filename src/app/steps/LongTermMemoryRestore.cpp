/*
 * Opens the saved memory and the player profiles, and tells the player on screen when saving fails
 * or old games cannot be read. The QV step does the same and then logs the players it found.
 */
#include "app/SaveWarning.h"
#include "app/Shell.h"
#include "app/steps/steps.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/trace.h"
#include "platform/files/places.h"

namespace app {

Story LongTermMemoryRestore::build() {
    restore();
    co_return built();
}

void LongTermMemoryRestore::restore() {
    shellApi->addManager(make<LongTermMemoryManager>());
    const auto showWarning = [this](const std::string& trouble, const std::string& reason) {
        shell->stage->add(
            make<SaveWarning>(*shell->stage, *shellApi->longTermMemoryManager()->store(), trouble, reason));
    };
    // Both lambdas capture by value because the store keeps this one after restore has returned. A
    // reference to showWarning would dangle.
    const auto warnPlayer = [showWarning](const std::string& reason) {
        // If the game no longer holds its folder, the store's own reason would not help the
        // player, so the message names the replaced folder instead.
        const std::string cause =
            holdsUserFolder() ? reason : "Its folder has been replaced. Put the old one back, or start the game again.";
        warning("The game can't be saved: {}", cause);
        showWarning("Your game can't be saved.", cause);
    };
    // Connected before the profile manager is created, so that a write that fails while it starts
    // is reported as well.
    shellApi->longTermMemoryManager()->store()->writeFailed.add(this, warnPlayer);
    shellApi->addManager(make<ProfileManager>());
    if (shellApi->profileManager()->playersLost())
        showWarning("Your old games can't be read.", "The damaged files are kept in the game's folder.");
}

void QVLongTermMemoryRestore::restore() {
    LongTermMemoryRestore::restore();
    for (const auto& [login, player] : shellApi->profileManager()->profiles())
        trace("QVLongTermMemoryRestore :: a player on island {}, scene {}", player->island, player->scene);
}

} // namespace app
