/*
 * Fills in two steps of an island's set-up sequence, fetching the player's island data and setting
 * up the activities.
 */
#include "game/managers/QVIslandManager.h"

#include "engine/ShellApi.h"
#include "engine/command/LinearCommandSequence.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/ServerProgress.h"
#include "game/managers/islandSetupCommands/islandSteps.h"
#include "game/proxy/Deployment.h"

namespace game {

void QVIslandManager::addServerData(LinearCommandSequence& sequence, const Ref<SceneChange>& change) {
    // Without a server, a player or a real island there is nothing to fetch.
    if (!ServerProgress::enabled(*shellApi) || change->island == "start" || !change->player) return;
    // The test account plays on with the device's data alone.
    if (change->player->login != Deployment::current().testAccountUserName)
        sequence.add(make<GetIslandDataFromServer>(change));
}

void QVIslandManager::addActivities(LinearCommandSequence& sequence, const Ref<SceneChange>& change) {
    sequence.add(make<SetupActivities>(change));
}

} // namespace game
