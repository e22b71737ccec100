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

using Rgb = std::array<uint32_t, 3>; // Red, green and blue, each from 0 to 255.

Color randomColor(); // Returns a random colour with every channel at least 32.

constexpr Color rgbToHex(uint32_t red, uint32_t green, uint32_t blue) { return red << 16 | green << 8 | blue; }
constexpr Color rgbVectorToHex(Rgb c) { return rgbToHex(c[0], c[1], c[2]); }
constexpr Rgb hexToRgb(Color c) { return {redOf(c), greenOf(c), blueOf(c)}; }

int getRGBColorDifference(Rgb, Rgb); // Returns the Manhattan distance, from 0 to 765.
std::optional<Rgb> getClosestColor(Rgb, const std::vector<Rgb>& palette);
// Maps each pixel to the nearest palette colour, opaque. Black is left alone.
void clampToColors(Surface&, const std::vector<Rgb>& palette);

void colorize(DisplayObject*, Color);             // Fills the object with a solid colour and keeps its alpha.
void tint(DisplayObject*, Color, double percent); // Blends the object toward the colour.

Color brightenColor(Color, double percent); // Blends toward white by 0 to 100 percent.
Color darkenColor(Color, double amount);    // Blends toward black by an amount from 0 to 1.
double brightness(Color);                   // Returns the strongest channel, from 0 to 1.

Filter tintMatrixFilter(Color, double amount);
Filter grayScaleMatrixFilter(double weight);

} // namespace engine::ColorUtil
