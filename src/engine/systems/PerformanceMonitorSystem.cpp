#include "engine/systems/PerformanceMonitorSystem.h"

#include "engine/managers/ScreenManager.h"
#include "game/components/entity/Sleep.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"

#include <fmt/format.h>

namespace engine {

void PerformanceMonitorSystem::update(double time) {
    if (!shellApi->screenManager()->inBackground) {
        ++frames_;
        seconds_ += time;
    }
    if (!showEntityCount) return;
    const size_t now = systemManager->entities().size();
    if (std::exchange(entities_, now) != now) traceText(census());
}

std::string PerformanceMonitorSystem::census() const {
    std::vector<std::string> sleeping, awake, canSleep;
    for (auto& entity : systemManager->entities()) {
        const std::string name = game::EntityUtils::getIdName(entity);
        (entity->isSleeping() ? sleeping : awake).push_back(name);
        if (entity->has<game::Sleep>()) canSleep.push_back(name);
    }
    return fmt::format("total entities : {}\ntotal sleeping : {}\ntotal awake : {}\n\n"
                       "*** entities sleeping ***\n{}\n\n*** entities awake ***\n{}\n\n"
                       "*** entities with Sleep component ***\n{}",
                       sleeping.size() + awake.size(), sleeping.size(), awake.size(), fmt::join(sleeping, ","),
                       fmt::join(awake, ","), fmt::join(canSleep, ","));
}

} // namespace engine
