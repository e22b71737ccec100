/*
 * Chooses rendering quality from the device and from the global qualityLevel. The two
 * determineAndSet functions read qualityLevel but do not set it, so it must hold its value before
 * they are called.
 */
#include "game/util/PerformanceUtils.h"

#include "app/AppConfig.h"
#include "game/util/PlatformUtils.h"

namespace game::PerformanceUtils {

namespace {
bool onPhoneOrTablet() { return PlatformUtils::isMobileOS() && !PlatformUtils::isDesktopApp(); }

void setStageQuality(Quality quality) {
    if (stage) stage->quality = quality;
}
} // namespace

int determineQualityLevel() {
    return onPhoneOrTablet() && deviceCheck ? deviceCheck->getDeviceLevel() : QUALITY_HIGHEST;
}

void determineAndSetVectorQuality() {
    const std::string_view device = AppConfig::platformType();
    // Any platform type other than tablet and desktop counts as small, and only these can drop to
    // Low.
    const bool small = device != "tablet" && device != "desktop";
    if (qualityLevel < QUALITY_MEDIUM && small) setStageQuality(Quality::Low);
    else if (qualityLevel < QUALITY_HIGH || onPhoneOrTablet()) setStageQuality(Quality::Medium);
    else setStageQuality(Quality::High);
}

void determineAndSetDefaultBitmapQuality() {
    defaultBitmapQuality = qualityLevel < QUALITY_MEDIUM ? 0.5 : qualityLevel < QUALITY_HIGH ? 0.75 : 1;
}

void setMaxStageQuality() { setStageQuality(onPhoneOrTablet() ? Quality::Medium : Quality::High); }

} // namespace game::PerformanceUtils
