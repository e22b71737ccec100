#include "game/managers/QVIslandManager.h"

#include "game/managers/islandSetupCommands/islandSteps.h"
#include "platform/base/trace.h"

namespace game {

void QVIslandManager::addActivities(LinearCommandSequence&, const Ref<SceneChange>& change) {
    if (change->newIsland) trace("QVIslandManager :: no activities are known on {}", change->island);
}

} // namespace game
