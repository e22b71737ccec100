#pragma once
#include "game/gameNamespace.h"
#include "platform/paint/color.h"
#include "vessa/Component.h"

namespace game {

// Cuts a circular hole around its entity into the scene's darkness. `LightCreator` adds both.
class Light : public Component {
public:
    explicit Light(double radius = 100, double darkAlpha = 0.9, double lightAlpha = 0, bool gradient = true,
                   Color color = 0, Color color2 = 0)
        : radius(radius),
          darkAlpha(darkAlpha),
          lightAlpha(lightAlpha),
          gradient(gradient),
          color(color),
          color2(color2) {}

    double radius;
    double darkAlpha, lightAlpha; // The opacity at the rim and at the centre.
    bool gradient;                // If false, the hole is clear and has a hard edge.
    Color color, color2;          // The colour at the centre and at the rim.
};

// The darkness that covers the screen.
class LightOverlay : public Component {
public:
    explicit LightOverlay(double darkAlpha = 0.9, Color color = 0) : darkAlpha(darkAlpha), color(color) {}

    double darkAlpha;
    Color color;
};

// Deepens the darkness and shrinks an entity's light as the entity moves from `min` to `max` along one axis.
class LightRange : public Component {
public:
    explicit LightRange(double min = 0, double max = 1000, double minRadius = 100, double maxDarkAlpha = 0.8,
                        double maxLightAlpha = 0, bool horizontalRange = false)
        : min(min),
          max(max),
          minRadius(minRadius),
          maxDarkAlpha(maxDarkAlpha),
          maxLightAlpha(maxLightAlpha),
          horizontalRange(horizontalRange) {}

    double range() const { return max - min; }

    double min, max;
    double minRadius, maxDarkAlpha, maxLightAlpha;
    bool horizontalRange;
    double baseDarkAlpha = 0, baseLightAlpha = 0, baseRadius = 0; // The light's values when it entered the system.
};

} // namespace game
