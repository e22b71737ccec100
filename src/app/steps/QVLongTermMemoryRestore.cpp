#include "app/AppConfig.h"
#include "app/steps/steps.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/trace.h"

namespace app {

Story QVLongTermMemoryRestore::build() {
    shellApi->addManager(make<LongTermMemoryManager>());
    shellApi->addManager(make<ProfileManager>());
    const auto players = shellApi->getManager<ProfileManager>();
    if (AppConfig::resetData) players->clear();
    for (const auto& [login, player] : players->profiles())
        trace("QVLongTermMemoryRestore :: a player on island {}, scene {}", player->island, player->scene);
    co_return built();
}

} // namespace app
