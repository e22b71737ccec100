/*
 * Records the photos taken on each island in the active profile, which must exist for all of these
 * calls. Each change to the list is saved at once.
 */
#include "game/managers/PhotoManager.h"

#include "engine/ShellApi.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/ServerProgress.h"

#include <algorithm>

namespace game {

bool PhotoManager::take(const std::string& photo, const std::string& island, const std::optional<LookData>& look) {
    // A repeated photo is neither saved nor sent again.
    if (checkIsTaken(photo, island)) return false;
    shellApi->currentProfile()->photos[island].push_back(photo);
    shellApi->profileManager()->save();
    // Without a look the photo is recorded in the profile alone.
    if (look) ServerProgress::store(*shellApi, DataStoreRequest::scenePhotoStorageRequest(photo, island, *look));
    return true;
}

bool PhotoManager::remove(const std::string& photo, const std::string& island) {
    if (std::erase(shellApi->currentProfile()->photos[island], photo) == 0) return false;
    shellApi->profileManager()->save();
    return true;
}

bool PhotoManager::checkIsTaken(std::string_view photo, std::string_view island) const {
    // The const access keeps a mere check from adding an entry for the island.
    const auto& taken = std::as_const(shellApi->currentProfile()->photos)[island];
    return std::ranges::find(taken, photo) != taken.end();
}

} // namespace game
