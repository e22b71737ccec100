#pragma once
#include "app/interfaces/IDeviceCheck.h"
#include "engine/engineNamespace.h"
#include "platform/display/Stage.h"

// How much effort the device can afford, 0 to 100. Game code compares with the levels to leave effects out.
namespace engine::PerformanceUtils {

constexpr int QUALITY_LOWEST = 0, QUALITY_LOWER = 20, QUALITY_LOW = 40, QUALITY_MEDIUM = 50, QUALITY_HIGH = 60,
              QUALITY_HIGHER = 80, QUALITY_HIGHEST = 100;

inline int qualityLevel = 0;
inline double defaultBitmapQuality = 1; // the scale at which art becomes bitmaps
inline Weak<Stage> stage;
inline Ref<IDeviceCheck> deviceCheck;

int determineQualityLevel();
void determineAndSetVectorQuality();
void determineAndSetDefaultBitmapQuality();
void setMaxStageQuality();

} // namespace engine::PerformanceUtils
