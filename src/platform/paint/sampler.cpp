/*
 * Maps target pixels back into a picture through the inverse matrix. A caller can first use narrow
 * to drop columns that miss the picture, then have row fetch the rest. Both work from pixel
 * centres, and row reads through at, which settles what lies outside. The picture is held by
 * reference and must outlive the sampler.
 */
#include "platform/paint/sampler.h"

#include "platform/paint/pixelmath.h"

namespace platform {

Sampler::Sampler(const Pixels& picture, const Matrix& toTarget, Outside outside, bool smooth)
    : picture_(picture), back_(toTarget.inverted()), outside_(outside), smooth_(smooth) {}

bool Sampler::covers(int x, int y) const {
    // Where pictures meet on a pixel's centre, rounding must not leave it to none of them.
    const Point p = back_.apply(Point{x + 0.5, y + 0.5}) + Point{1e-6, 1e-6};
    return p.x >= 0 && p.y >= 0 && p.x < picture_.width && p.y < picture_.height;
}

void Sampler::narrow(int y, int& from, int& to) const {
    const Point start = back_.apply(Point{0.5, y + 0.5});
    double left = from, right = to;
    // Solves 0 <= at + step × x < size for x, with a column to spare on both sides for rounding.
    // With at −3, step 0.5 and size 10 the solutions 6 and 26 become 5 and 27.
    const auto keep = [&](double at, double step, double size) {
        // The coordinate is the same along the whole row, so it can't bound x; the loops at the
        // end empty a row that lies outside.
        if (step == 0) return;
        const double a = -at / step, b = (size - at) / step;
        left = std::max(left, std::min(a, b) - 1);
        right = std::min(right, std::max(a, b) + 1);
    };
    keep(start.x, back_.a, picture_.width);
    keep(start.y, back_.b, picture_.height);
    if (!(left < right)) {
        to = from;
        return;
    }
    // The estimate is slightly too wide, so covers then trims both ends by the exact test. `to` is
    // exclusive.
    from = int(std::ceil(left)), to = int(std::floor(right));
    while (from < to && !covers(from, y)) ++from;
    while (from < to && !covers(to - 1, y)) --to;
}

void Sampler::row(int x, int y, int count, uint32_t* out) const {
    Point p = back_.apply(Point{x + 0.5, y + 0.5});
    for (int i = 0; i < count; ++i) {
        // Multiplied from the start rather than added up, so rounding errors don't grow along the
        // row.
        const double u = p.x + back_.a * i, v = p.y + back_.b * i;
        // Pixel centres lie at halves, so blending shifts by 0.5: at u = 3.5 it reads pixel 3
        // alone.
        out[i] = smooth_ ? mixed(u - 0.5, v - 0.5) : near(u, v);
    }
}

uint32_t Sampler::near(double u, double v) const {
    // Rounds down rather than towards 0, so −0.3 belongs to pixel −1, outside the picture.
    return at(static_cast<int64_t>(std::floor(u)), static_cast<int64_t>(std::floor(v)));
}

uint32_t Sampler::mixed(double u, double v) const {
    const double left = std::floor(u), top = std::floor(v);
    const auto x = static_cast<int64_t>(left), y = static_cast<int64_t>(top);
    const auto across = static_cast<uint32_t>((u - left) * 256), down = static_cast<uint32_t>((v - top) * 256);
    const auto mix = [](uint32_t a, uint32_t b, uint32_t part) {
        // Handles two channels at once, 16 bits apart. The weights add up to 256, so a channel
        // reaches at most 255 × 256 + 128 = 65408 and can't spill into its neighbour.
        const uint32_t redBlue = ((a & 0xFF00FF) * (256 - part) + (b & 0xFF00FF) * part + 0x800080) >> 8 & 0xFF00FF;
        const uint32_t alphaGreen =
            ((a >> 8 & 0xFF00FF) * (256 - part) + (b >> 8 & 0xFF00FF) * part + 0x800080) & 0xFF00FF00;
        return redBlue | alphaGreen;
    };
    return mix(mix(at(x, y), at(x + 1, y), across), mix(at(x, y + 1), at(x + 1, y + 1), across), down);
}

uint32_t Sampler::at(int64_t x, int64_t y) const {
    const int64_t width = picture_.width, height = picture_.height;
    if (x < 0 || y < 0 || x >= width || y >= height) {
        if (outside_ == Nothing) return 0;
        // The remainder of a negative number is negative, hence the second step: with width 10, −1
        // gives −1, then 9. Edge and Repeat need a picture that isn't empty.
        if (outside_ == Repeat) x = (x % width + width) % width, y = (y % height + height) % height;
        else x = std::clamp<int64_t>(x, 0, width - 1), y = std::clamp<int64_t>(y, 0, height - 1);
    }
    return picture_.row(static_cast<int>(y))[x];
}

} // namespace platform
