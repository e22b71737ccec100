/*
 * Reads the model and the screen density from the build file and turns the density into a quality
 * level. Each call parses the file again.
 */
#include "engine/device/AndroidDeviceCheck.h"

#include "engine/util/PerformanceUtils.h"
#include "platform/data/numbers.h"
#include "platform/input/device.h"

namespace engine {

std::string AndroidDeviceCheck::getDevice() {
    make<NativeDeviceInfo>(buildFile_)->parse();
    return NativeDeviceProperties::PRODUCT_MODEL.value.value_or("");
}

int AndroidDeviceCheck::getDeviceLevel() {
    auto info = make<NativeDeviceInfo>(buildFile_);
    info->debug = true;
    info->parse();
    // A density that is missing from the file counts as 0, and the platform's own screen density
    // is used instead.
    const int density = toInt(toNumber(NativeDeviceProperties::LCD_DENSITY.value.value_or("")));
    return levelOf(density ? density : toInt(screenDensity()));
}

int AndroidDeviceCheck::levelOf(int density) {
    using namespace PerformanceUtils;
    // Ordered from the highest threshold down, so the first match is the best: 400 misses 480,
    // reaches 320 and gives QUALITY_HIGHER.
    for (const auto& [least, level] : {std::pair{XXHDPI, QUALITY_HIGHEST},
                                       {XHDPI, QUALITY_HIGHER},
                                       {HDPI, QUALITY_HIGH},
                                       {MDPI, QUALITY_MEDIUM},
                                       {LDPI, QUALITY_LOW}})
        if (density >= least) return level;
    return QUALITY_LOWEST;
}

} // namespace engine
