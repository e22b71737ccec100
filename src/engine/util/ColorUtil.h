#pragma once
#include "engine/engineNamespace.h"
#include "platform/paint/Filter.h"
#include "platform/paint/color.h"

#include <array>
#include <optional>
#include <vector>

namespace platform {
class DisplayObject;
class Surface;
} // namespace platform

namespace engine::ColorUtil {

using Rgb = std::array<uint32_t, 3>; // red, green, blue, each 0 to 255

Color anyColor(); // every channel at least 32

constexpr Color rgbToHex(uint32_t red, uint32_t green, uint32_t blue) { return red << 16 | green << 8 | blue; }
constexpr Color rgbVectorToHex(Rgb c) { return rgbToHex(c[0], c[1], c[2]); }
constexpr Rgb hexToRgb(Color c) { return {redOf(c), greenOf(c), blueOf(c)}; }

int getRGBColorDifference(Rgb, Rgb); // 0 to 765
std::optional<Rgb> getClosestColor(Rgb, const std::vector<Rgb>& palette);
void clampToColors(Surface&, const std::vector<Rgb>& palette); // black stays, everything else becomes opaque

void colorize(DisplayObject*, Color);             // solid; the alpha stays
void tint(DisplayObject*, Color, double percent); // toward the colour

Color brightenColor(Color, double percent); // toward white, 0 to 100
Color darkenColor(Color, double amount);    // toward black, 0 to 1
double brightness(Color);                   // of its strongest channel, 0 to 1

Filter tintMatrixFilter(Color, double amount);
Filter grayScaleMatrixFilter(double weight);

} // namespace engine::ColorUtil
