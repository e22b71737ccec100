/*
 * Turns the device's level into stage and bitmap quality; assign qualityLevel before calling the
 * functions that read it, as none here sets it.
 */
#include "engine/util/PerformanceUtils.h"

#include "app/AppConfig.h"
#include "engine/util/PlatformUtils.h"

namespace engine::PerformanceUtils {

using PlatformUtils::onTouchDevice;

static void setStageQuality(Quality quality) {
    // The stage is held weakly, so the setting is skipped once it is gone.
    if (stage) stage->quality = quality;
}

int determineQualityLevel() { return onTouchDevice() && deviceCheck ? deviceCheck->getDeviceLevel() : QUALITY_HIGHEST; }

void determineAndSetVectorQuality() {
    const std::string_view device = AppConfig::platformType();
    const bool small = device != "tablet" && device != "desktop";
    // Level 45 gives Low on a phone but Medium on a tablet; touch devices do not get High.
    if (qualityLevel < QUALITY_MEDIUM && small) setStageQuality(Quality::Low);
    else if (qualityLevel < QUALITY_HIGH || onTouchDevice()) setStageQuality(Quality::Medium);
    else setStageQuality(Quality::High);
}

void determineAndSetDefaultBitmapQuality() {
    defaultBitmapQuality = qualityLevel < QUALITY_MEDIUM ? 0.5 : qualityLevel < QUALITY_HIGH ? 0.75 : 1;
}

void setMaxStageQuality() { setStageQuality(onTouchDevice() ? Quality::Medium : Quality::High); }

} // namespace engine::PerformanceUtils
