#include "game/managers/IslandManager.h"

#include "engine/ShellApi.h"
#include "engine/command/LinearCommandSequence.h"
#include "engine/util/StringUtil.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/SceneManager.h"
#include "game/managers/islandSetupCommands/islandFiles.h"
#include "game/managers/islandSetupCommands/islandSteps.h"
#include "game/util/ProxyUtils.h"
#include "platform/base/Clock.h"
#include "platform/base/Loop.h"

namespace game {

Ref<Journey> IslandManager::journeyTo(const std::string& island) const {
    auto journey = make<Journey>();
    journey->shellApi = shellApi;
    journey->player = shellApi->currentProfile();
    journey->island = island;
    journey->requested = Clock::milliseconds();
    return journey;
}

void IslandManager::loadScene(const SceneTarget& scene, Arrival arrival) {
    if (!scene) return later(std::move(arrival.onFailure));
    if (sequence_) sequence_->end();
    shellApi->sceneManager()->giveUp();

    const Ref<Journey> journey = journeyTo(ProxyUtils::getIslandFromScene(scene.name()));
    journey->sceneName = StringUtil::capitalised(ProxyUtils::convertSceneToServerFormat(scene.name()));
    journey->newIsland = journey->island != shellApi->island || !islandReady_;
    journey->scene = scene;
    journey->arrival = std::move(arrival);

    sequence_ = make<LinearCommandSequence>();
    sequence_->add(make<TrackSceneExit>(journey));
    sequence_->add(make<PreloadIslandData>(journey));
    addIslandData(*sequence_, journey);
    sequence_->add(make<LoadScene>(journey));
    sequence_->add(make<StoreCurrentScene>(journey));
    sequence_->add(make<TrackSceneLoaded>(journey));
    sequence_->start();
}

void IslandManager::addIslandData(LinearCommandSequence& sequence, const Ref<Journey>& journey) {
    islandReady_ &= !journey->newIsland;
    const Ref<CommandStep> restore = make<RestoreFromProfile>(journey);
    restore->completed.addOnce(this, &IslandManager::dataReady, journey);
    sequence.add(make<SetupIslandData>(journey));
    sequence.add(restore);
    addActivities(sequence, journey);
}

void IslandManager::dataReady(const Ref<Journey>& journey) { islandReady_ = journey->island == shellApi->island; }

Done IslandManager::loadAndSetupDataForIsland(const std::string& island) {
    const std::string file = islandFile(*shellApi, island, "island.xml");
    if (shellApi->getFile(file)) return Done::already();
    const Ref<Journey> journey = journeyTo(island);
    auto sequence = make<LinearCommandSequence>();
    sequence->add(make<LoadFiles>(journey, std::vector{file, islandFile(*shellApi, island, "eventGroups.xml")}));
    addIslandData(*sequence, journey);
    sequence->completed.addOnce(
        sequence.get(), [](Ref<LinearCommandSequence>&) {}, sequence); // which lives until then
    const Done done;
    done.finishOn(sequence->completed);
    sequence->start();
    return done;
}

} // namespace game
