#pragma once
#include "app/interfaces/IDeviceCheck.h"
#include "engine/engineNamespace.h"
#include "platform/display/Stage.h"

// The device's quality level, from 0 to 100. Game code compares it with these thresholds to skip costly effects.
namespace engine::PerformanceUtils {

constexpr int QUALITY_LOWEST = 0, QUALITY_LOWER = 20, QUALITY_LOW = 40, QUALITY_MEDIUM = 50, QUALITY_HIGH = 60,
              QUALITY_HIGHER = 80, QUALITY_HIGHEST = 100;

inline int qualityLevel = 0;
inline double defaultBitmapQuality = 1; // The scale at which art is rasterised.
inline Weak<Stage> stage;
inline Ref<IDeviceCheck> deviceCheck;

int determineQualityLevel();
void determineAndSetVectorQuality();
void determineAndSetDefaultBitmapQuality();
void setMaxStageQuality();

} // namespace engine::PerformanceUtils
