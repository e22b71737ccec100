#include "platform/paint/blur.h"

#include "platform/paint/bands.h"
#include "platform/paint/simd.h"

#include <cmath>

namespace platform {

namespace {

// The kernel of a box blur: `radius` full taps on each side of the centre, then a fractional one.
struct BlurTaps {
    int radius;
    float inner, outer; // The weights of the full and the fractional taps.

    explicit BlurTaps(double size) {
        const double side = (size - 1) / 2;
        radius = int(side);
        inner = float(1 / size);
        outer = float((side - radius) / size);
    }
};

// A sliding-window sum. `from` must be padded for the taps on both sides.
void blurLine(const uint32_t* from, int count, const BlurTaps& taps, uint32_t* to, size_t step) {
    const int reach = taps.radius;
    I32x4 sum;
    for (int i = -reach; i < reach; ++i) sum += I32x4(from[i]);
    for (int i = 0; i < count; ++i, to += step) {
        sum += I32x4(from[i + reach]);
        *to = I32x4::mix(sum, taps.inner, I32x4(from[i - reach - 1]) + I32x4(from[i + reach + 1]), taps.outer);
        sum -= I32x4(from[i - reach]);
    }
}

// Blurs the rows and transposes the image, so that a second call blurs the columns and transposes it back.
void blurRows(Pixels& pixels, double size) {
    Pixels transposed(pixels.height, pixels.width);
    const BlurTaps taps(std::max(1.0, size));
    inBands(pixels.width, pixels.height, [&](int top, int bottom) {
        const int margin = taps.radius + 1;
        std::vector<uint32_t> line(size_t(pixels.width + 2 * margin));
        for (int y = top; y < bottom; ++y) {
            std::copy_n(pixels.row(y), pixels.width, line.data() + margin);
            blurLine(line.data() + margin, pixels.width, taps, transposed.data.data() + y, size_t(transposed.width));
        }
    });
    pixels = std::move(transposed);
}

} // namespace

void blur(Pixels& pixels, double sizeX, double sizeY, int passes) {
    if (!(sizeX > 1) && !(sizeY > 1)) return;
    for (int pass = 0; pass < passes; ++pass) {
        blurRows(pixels, sizeX);
        blurRows(pixels, sizeY);
    }
}

int blurReach(double size, int passes) { return size > 1 ? int(std::ceil((size - 1) / 2)) * passes : 0; }

} // namespace platform
