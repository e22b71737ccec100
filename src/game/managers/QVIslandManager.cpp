#include "game/managers/QVIslandManager.h"

#include "game/managers/islandSetupCommands/islandSteps.h"
#include "platform/base/trace.h"

namespace game {

void QVIslandManager::addActivities(LinearCommandSequence&, const Ref<Journey>& journey) {
    if (journey->newIsland) trace("QVIslandManager :: no activities are known on {}", journey->island);
}

} // namespace game
