/*
 * Counts frames and their time for the average frame rate and, on request, logs a text report when
 * the number of entities changes. The report is static and draws on the group manager and the
 * object census, so it can be made without an instance of the system.
 */
#include "engine/systems/PerformanceMonitorSystem.h"

#include "engine/components/Sleep.h"
#include "engine/group/Group.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/ScreenManager.h"
#include "engine/util/entityLookup.h"
#include "platform/base/census.h"
#include "platform/data/classes.h"

#include <fmt/format.h>

namespace engine {

void PerformanceMonitorSystem::update(double time) {
    // Frames in the background are left out together with their time, so they do not distort the
    // average.
    if (!shellApi->screenManager()->inBackground) {
        ++frames_;
        seconds_ += time;
    }
    if (!showEntityCount) return;
    const size_t now = systemManager->entities().size();
    // The stored count starts at 0, so the first check logs a report if there are entities. Only
    // the number is compared: one entity added and one removed between two updates log nothing.
    if (std::exchange(entities_, now) != now) shellApi->log(report(*shellApi));
}

namespace {
using Names = std::vector<std::string>;

Names liveObjects() {
    constexpr size_t most = 30;
    Names all;
    // The list takes the first 30 classes in the order of the census and drops the rest.
    for (const ClassCount& one : census())
        if (all.size() < most) all.push_back(fmt::format("{} {}", shortName(*one.of), one.live));
    return all;
}
} // namespace

Names PerformanceMonitorSystem::waitingStories(const ShellApi& shellApi) {
    Names all;
    for (const Ref<Group>& group : shellApi.groupManager()->groups())
        for (const std::string& place : group->stories.waiting())
            all.push_back(shortName(group->exactClass()) + ' ' + place);
    return all;
}

std::string PerformanceMonitorSystem::report(const ShellApi& shellApi) {
    const Ref<GroupManager> groups = shellApi.groupManager();
    Names sleeping, awake, canSleep;
    for (const Ref<Entity>& entity : groups->systemManager()->entities()) {
        const std::string name = getIdName(entity);
        (entity->isSleeping() ? sleeping : awake).push_back(name);
        // This list overlaps the other two, so the total adds only the sleeping and the awake.
        if (entity->has<Sleep>()) canSleep.push_back(name);
    }
    return fmt::format("*** waiting stories ***\n{}\n\n*** live objects ***\n{}\n\n"
                       "total entities : {}\ntotal sleeping : {}\ntotal awake : {}\n\n"
                       "*** entities sleeping ***\n{}\n\n*** entities awake ***\n{}\n\n"
                       "*** entities with Sleep component ***\n{}",
                       fmt::join(waitingStories(shellApi), "\n"), fmt::join(liveObjects(), ", "),
                       sleeping.size() + awake.size(), sleeping.size(), awake.size(), fmt::join(sleeping, ","),
                       fmt::join(awake, ","), fmt::join(canSleep, ","));
}

} // namespace engine
