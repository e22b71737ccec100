/*
 * Sets the quality of the graphics for the active player and again whenever another profile is
 * activated. A profile must already be active when the step runs.
 */
#include "app/steps/steps.h"
#include "engine/device/Platform.h"
#include "engine/util/PerformanceUtils.h"
#include "game/managers/ProfileManager.h"
#include "platform/data/numbers.h"

namespace app {

static void useQualityOf(ProfileData& player) {
    const double wish = player.qualityOverride;
    // Any wish above -1 replaces the measured level, and 0 counts as a wish: 40 gives level 40,
    // while -1 has the level determined.
    PerformanceUtils::qualityLevel = wish > -1 ? toInt(wish) : PerformanceUtils::determineQualityLevel();
    PerformanceUtils::determineAndSetVectorQuality();
    PerformanceUtils::determineAndSetDefaultBitmapQuality();
}

Story DetermineQualityLevel::build() {
    // The device check is optional, but it has to be in place before the first level is
    // determined.
    if (shellApi->platform->checkClass<IDeviceCheck>())
        PerformanceUtils::deviceCheck = shellApi->platform->getInstance<IDeviceCheck>();
    const Ref<ProfileManager> profiles = shellApi->profileManager();
    useQualityOf(*profiles->active());
    profiles->activated.add(profiles.get(), [](ProfileData& player) { useQualityOf(player); });
    co_return built();
}

} // namespace app
