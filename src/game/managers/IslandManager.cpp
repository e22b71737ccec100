/*
 * Builds a scene change as a sequence of steps that share one SceneChange record. loadScene queues
 * the whole chain, from tracking the exit to tracking the load, while loadAndSetupDataForIsland
 * queues file loading and the data steps; both get the data steps from addIslandData. The flag
 * islandReady_ carries over between requests: it drops when data for a new island is queued and is
 * decided afresh when the restore step completes.
 */
#include "game/managers/IslandManager.h"

#include "engine/ShellApi.h"
#include "engine/command/LinearCommandSequence.h"
#include "engine/util/StringUtil.h"
#include "game/data/ProxyUtils.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/SceneManager.h"
#include "game/managers/islandSetupCommands/islandFiles.h"
#include "game/managers/islandSetupCommands/islandSteps.h"
#include "platform/base/Clock.h"
#include "platform/base/Loop.h"

namespace game {

Ref<SceneChange> IslandManager::changeTo(const std::string& island) const {
    auto change = make<SceneChange>();
    change->shellApi = shellApi;
    change->player = shellApi->currentProfile();
    change->island = island;
    change->requested = Clock::milliseconds();
    return change;
}

void IslandManager::loadScene(const SceneTarget& scene, Arrival arrival) {
    // An empty target fails before anything is ended, so a change in progress keeps running.
    if (!scene) return later(std::move(arrival.onFailure));
    if (sequence_) sequence_->end();
    shellApi->sceneManager()->giveUp();

    const Ref<SceneChange> change = changeTo(ProxyUtils::getIslandFromScene(scene.name()));
    change->sceneName = StringUtil::capitalised(ProxyUtils::convertSceneToServerFormat(scene.name()));
    // The current island also counts as new while its data is incomplete. If a change to it was
    // cut off before the restore step completed, the next request for it has newIsland true
    // although the names match.
    change->newIsland = change->island != shellApi->island || !islandReady_;
    change->scene = scene;
    change->arrival = std::move(arrival);

    sequence_ = make<LinearCommandSequence>();
    sequence_->add(make<TrackSceneExit>(change));
    sequence_->add(make<PreloadIslandData>(change));
    addIslandData(*sequence_, change);
    sequence_->add(make<LoadScene>(change));
    sequence_->add(make<StoreCurrentScene>(change));
    sequence_->add(make<TrackSceneLoaded>(change));
    sequence_->start();
}

void IslandManager::addIslandData(LinearCommandSequence& sequence, const Ref<SceneChange>& change) {
    // This can lower the flag but not raise it, and it happens before any step runs, so a sequence
    // ended midway leaves it false.
    islandReady_ &= !change->newIsland;
    const Ref<CommandStep> restore = make<RestoreFromProfile>(change);
    restore->completed.addOnce(this, &IslandManager::dataReady, change);
    sequence.add(make<SetupIslandData>(change));
    addServerData(sequence, change);
    sequence.add(restore);
    addActivities(sequence, change);
}

// Data set up for an island other than the current one leaves the flag false, so the next scene
// change treats its island as new.
void IslandManager::dataReady(const Ref<SceneChange>& change) { islandReady_ = change->island == shellApi->island; }

Done IslandManager::loadAndSetupDataForIsland(const std::string& island) {
    const std::string file = islandFile(*shellApi, island, "island.xml");
    if (shellApi->getFile(file)) return Done::already();
    const Ref<SceneChange> change = changeTo(island);
    auto sequence = make<LinearCommandSequence>();
    sequence->add(make<LoadFiles>(change, std::vector{file, islandFile(*shellApi, island, "eventGroups.xml")}));
    addIslandData(*sequence, change);
    sequence->completed.addOnce(
        sequence.get(), [](Ref<LinearCommandSequence>&) {}, sequence); // Keeps the sequence alive until it completes.
    const Done done;
    // Connected before the start, so that a sequence which completes at once still finishes the
    // result.
    done.finishOn(sequence->completed);
    sequence->start();
    return done;
}

} // namespace game
