#include "platform/paint/blur.h"

#include "platform/base/workers.h"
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

void blurLine(const uint32_t* from, int count, const Taps& taps, uint32_t* to, size_t step) {
    const auto at = [&](int i) { return i >= 0 && i < count ? Four(from[i]) : Four(); };
    Four sum;
    for (int i = 0; i < taps.whole; ++i) sum += at(i);
    for (int i = 0; i < count; ++i, to += step) {
        const Four next = at(i + taps.whole);
        sum += next;
        *to = Four::mix(sum, taps.inner, at(i - taps.whole - 1) + at(i + taps.whole + 1), taps.outer);
        sum -= at(i - taps.whole);
    }
}

// Blurs along the rows and turns rows into columns, so that a second call blurs the columns and turns them back.
void blurRows(Pixels& pixels, double size) {
    Pixels turned(pixels.height, pixels.width);
    const Taps taps(std::max(1.0, size));
    constexpr int rows = 16;
    inParallel((pixels.height + rows - 1) / rows, [&](int band) {
        const int last = std::min(pixels.height, (band + 1) * rows);
        for (int y = band * rows; y < last; ++y)
            blurLine(pixels.row(y), pixels.width, taps, turned.data.data() + y, size_t(turned.width));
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
