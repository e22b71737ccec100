#include "app/AppConfig.h"
#include "app/steps/steps.h"
#include "engine/device/Platform.h"
#include "engine/util/PerformanceUtils.h"
#include "game/managers/ProfileManager.h"
#include "platform/data/numbers.h"

namespace app {

Story DetermineQualityLevel::build() {
    if (shellApi->platform->checkClass<IDeviceCheck>())
        PerformanceUtils::deviceCheck = shellApi->platform->getInstance<IDeviceCheck>();
    const double wish = shellApi->getManager<ProfileManager>()->active()->qualityOverride;
    const int level = wish > -1 ? toInt(wish) : PerformanceUtils::determineQualityLevel();
    PerformanceUtils::qualityLevel = std::max(AppConfig::minimumQuality, level);
    PerformanceUtils::determineAndSetVectorQuality();
    PerformanceUtils::determineAndSetDefaultBitmapQuality();
    co_return built();
}

} // namespace app
