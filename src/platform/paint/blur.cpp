#include "platform/paint/blur.h"

#include "platform/paint/bands.h"
#include "platform/paint/lanes.h"

#include <cmath>

namespace platform {

namespace {

// Whole pixels on each side of the middle, then one that counts in part.
struct Taps {
    int whole;
    float inner, outer; // weights

    explicit Taps(double size) {
        const double side = (size - 1) / 2;
        whole = int(side);
        inner = float(1 / size);
        outer = float((side - whole) / size);
    }
};

// `from` has room for the taps on both sides.
void blurLine(const uint32_t* from, int count, const Taps& taps, uint32_t* to, size_t step) {
    const int reach = taps.whole;
    Four sum;
    for (int i = -reach; i < reach; ++i) sum += Four(from[i]);
    for (int i = 0; i < count; ++i, to += step) {
        sum += Four(from[i + reach]);
        *to = Four::mix(sum, taps.inner, Four(from[i - reach - 1]) + Four(from[i + reach + 1]), taps.outer);
        sum -= Four(from[i - reach]);
    }
}

// Blurs along the rows and turns rows into columns, so that a second call blurs the columns and turns them back.
void blurRows(Pixels& pixels, double size) {
    Pixels turned(pixels.height, pixels.width);
    const Taps taps(std::max(1.0, size));
    inBands(pixels.width, pixels.height, [&](int top, int bottom) {
        const int margin = taps.whole + 1;
        std::vector<uint32_t> line(size_t(pixels.width + 2 * margin));
        for (int y = top; y < bottom; ++y) {
            std::copy_n(pixels.row(y), pixels.width, line.data() + margin);
            blurLine(line.data() + margin, pixels.width, taps, turned.data.data() + y, size_t(turned.width));
        }
    });
    pixels = std::move(turned);
}

} // namespace

void blur(Pixels& pixels, double across, double down, int passes) {
    if (!(across > 1) && !(down > 1)) return;
    for (int pass = 0; pass < passes; ++pass) {
        blurRows(pixels, across);
        blurRows(pixels, down);
    }
}

int blurReach(double size, int passes) { return size > 1 ? int(std::ceil((size - 1) / 2)) * passes : 0; }

} // namespace platform
