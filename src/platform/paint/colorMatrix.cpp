/*
 * Builds filters that recolour an image through a 4 × 5 matrix, stored row by row with the offset
 * in the fifth column. The saturation, contrast and hue builders all go through colorMatrix, and
 * adjusted multiplies their results into a single filter, so one pass does the work of four.
 */
#include "platform/paint/colorMatrix.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace platform {

using Row = std::array<double, 3>;

Filter colorMatrix(const Row& red, const Row& green, const Row& blue, double offset) {
    Filter filter{.kind = Filter::ColorMatrix};
    size_t row = 0;
    for (const Row& from : {red, green, blue}) {
        // Only the first three columns and the offset are written; the alpha column and the alpha
        // row keep the values of a new Filter.
        for (size_t i = 0; i < 3; ++i) filter.matrix[row * 5 + i] = static_cast<float>(from[i]);
        filter.matrix[row++ * 5 + 4] = static_cast<float>(offset);
    }
    return filter;
}

Filter saturated(double s) {
    // Each row sums to 1 for any s, so greys keep their value.
    return colorMatrix({0.213 + 0.787 * s, 0.715 - 0.715 * s, 0.072 - 0.072 * s},
                       {0.213 - 0.213 * s, 0.715 + 0.285 * s, 0.072 - 0.072 * s},
                       {0.213 - 0.213 * s, 0.715 - 0.715 * s, 0.072 + 0.928 * s});
}

// The offset holds mid grey in place: with s = 2, 127.5 becomes 255 − 127.5 = 127.5.
Filter contrasted(double s) { return colorMatrix({s, 0, 0}, {0, s, 0}, {0, 0, s}, 127.5 - 127.5 * s); }

Filter hueRotated(double degrees) {
    const double c = std::cos(degrees * std::numbers::pi / 180), s = std::sin(degrees * std::numbers::pi / 180);
    return colorMatrix({0.213 + c * 0.787 - s * 0.213, 0.715 - c * 0.715 - s * 0.715, 0.072 - c * 0.072 + s * 0.928},
                       {0.213 - c * 0.213 + s * 0.143, 0.715 + c * 0.285 + s * 0.140, 0.072 - c * 0.072 - s * 0.283},
                       {0.213 - c * 0.213 - s * 0.787, 0.715 - c * 0.715 + s * 0.715, 0.072 + c * 0.928 + s * 0.072});
}

namespace {
// An infinite value becomes 0 here, not the limit.
double clampFinite(double value, double limit) { return std::isfinite(value) ? std::clamp(value, -limit, limit) : 0; }

void concatenate(Filter& to, const Filter& next) {
    // The copy is needed because `to` is overwritten while later sums still read the old rows.
    const auto before = to.matrix;
    for (size_t row = 0; row < 4; ++row)
        for (size_t column = 0; column < 5; ++column) {
            float sum = column == 4 ? next.matrix[row * 5 + 4] : 0;
            for (size_t i = 0; i < 4; ++i) sum += next.matrix[row * 5 + i] * before[i * 5 + column];
            to.matrix[row * 5 + column] = sum;
        }
}
} // namespace

Filter adjusted(const ColorAdjustment& by) {
    Filter all = colorMatrix({1, 0, 0}, {0, 1, 0}, {0, 0, 1}, 2.55 * clampFinite(by.brightness, 100));
    if (by.contrast != 0) concatenate(all, contrasted(1 + clampFinite(by.contrast, 100) / 100));
    if (by.saturation != 0) concatenate(all, saturated(1 + clampFinite(by.saturation, 100) / 100));
    if (by.hue != 0) concatenate(all, hueRotated(clampFinite(by.hue, 180)));
    return all;
}

} // namespace platform
