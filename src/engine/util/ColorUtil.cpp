/*
 * Does colour arithmetic on three levels: single colours, the pixels of a surface, and whole
 * display objects through their colour transform or a matrix filter. The brighten and darken
 * functions share moved(), and colorize and tint share blend(). Palette matching builds on the
 * channel distance, with getClosestColor called once for every pixel that is not black.
 */
#include "engine/util/ColorUtil.h"

#include "engine/util/Utils.h"
#include "platform/display/DisplayObject.h"
#include "platform/paint/Surface.h"

namespace engine::ColorUtil {

namespace {
// Moves each channel by that fraction toward 0 or 255, truncating the result.
Color moved(Color color, double share, double to) {
    // Limits the share to 0 to 1; a NaN fails the comparison and counts as 0.
    const double way = share > 0 ? std::min(share, 1.0) : 0;
    // A channel of 100 moved halfway to 255 is 177.5 and becomes 177.
    const auto channel = [&](uint32_t c) { return toUint(c + (to - c) * way); };
    return rgbToHex(channel(redOf(color)), channel(greenOf(color)), channel(blueOf(color)));
}

void blend(DisplayObject* display, Color color, float share) {
    if (!display) return;
    // Starts from the current transform so that its alpha settings survive. The colour factors and
    // offsets are replaced, so repeated blends do not add up.
    ColorTransform transform = display->colorTransform();
    // At a share of 0.25 and a target red of 200, the object keeps 0.75 of its red and gains 50.
    transform.redFactor = transform.greenFactor = transform.blueFactor = 1 - share;
    transform.redOffset = static_cast<float>(redOf(color)) * share;
    transform.greenOffset = static_cast<float>(greenOf(color)) * share;
    transform.blueOffset = static_cast<float>(blueOf(color)) * share;
    display->setColorTransform(transform);
}
} // namespace

Color randomColor() {
    const auto channel = [] { return static_cast<uint32_t>(Utils::randInRange(32, 255)); };
    // Drawn in separate statements because C++ leaves the evaluation order of arguments open; this
    // fixes which random number goes to which channel.
    const uint32_t red = channel(), green = channel();
    return rgbToHex(red, green, channel());
}

int getRGBColorDifference(Rgb a, Rgb b) {
    int difference = 0;
    for (size_t i = 0; i < 3; ++i) difference += std::abs(static_cast<int>(a[i]) - static_cast<int>(b[i]));
    return difference;
}

std::optional<Rgb> getClosestColor(Rgb color, const std::vector<Rgb>& palette) {
    const auto closer = [&](Rgb a, Rgb b) { return getRGBColorDifference(a, color) < getRGBColorDifference(b, color); };
    // Among equally close colours, the earliest in the palette wins.
    const auto closest = std::min_element(palette.begin(), palette.end(), closer);
    return closest == palette.end() ? std::nullopt : std::optional(*closest);
}

void clampToColors(Surface& bitmap, const std::vector<Rgb>& palette) {
    // Guarantees that getClosestColor finds a colour, so its result can be dereferenced below.
    if (palette.empty()) return;
    for (int y = 0; y < bitmap.height(); ++y)
        for (int x = 0; x < bitmap.width(); ++x)
            if (const Color color = bitmap.pixel(x, y))
                bitmap.setPixel32(x, y, 0xFF000000 | rgbVectorToHex(*getClosestColor(hexToRgb(color), palette)));
}

void colorize(DisplayObject* display, Color color) { blend(display, color, 1); }
void tint(DisplayObject* display, Color color, double percent) {
    blend(display, color, static_cast<float>(percent / 100));
}

Color brightenColor(Color color, double percent) { return moved(color, percent / 100, 255); }
Color darkenColor(Color color, double amount) { return moved(color, amount, 0); }
double brightness(Color c) { return std::max({redOf(c), greenOf(c), blueOf(c)}) / 255.0; }

Filter tintMatrixFilter(Color color, double amount) {
    Filter filter{.kind = Filter::ColorMatrix};
    const Rgb channels = hexToRgb(color);
    // The rows hold five entries, so steps of six follow the diagonal: 0, 6 and 12. Each channel
    // is scaled by its share of the colour, times the amount.
    for (size_t i = 0; i < 3; ++i) filter.matrix[6 * i] = static_cast<float>(channels[i] / 255.0 * amount);
    return filter;
}

Filter grayScaleMatrixFilter(double weight) {
    Filter filter{.kind = Filter::ColorMatrix};
    // Gives red, green and blue the same sum of all three channels. A weight of 1/3 yields their
    // average, and larger weights brighten the picture.
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column) filter.matrix[5 * row + column] = static_cast<float>(weight);
    return filter;
}

} // namespace engine::ColorUtil
