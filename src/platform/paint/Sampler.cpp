/*
 * Maps target pixels back into the image through the inverted transform, then walks each row in
 * fixed point. The constructor derives the steps and decides whether several pixels may be sampled
 * at once. `narrow` trims a row to the pixels that the image reaches, and `row` fills it by the
 * cheapest method that fits: nearest, averaged over a grid, one by one, in blocks, or in blocks
 * with constant weights. The image is held by reference, so it must outlive the sampler.
 */
#include "platform/paint/Sampler.h"

#include "platform/paint/PixelBlock.h"
#include "platform/paint/simd.h"

#include <cassert>

namespace platform {

namespace {

constexpr int bits = 16;
constexpr double one = 1 << bits;
// The largest coordinate, 32'000 × 65'536 = 2'097'152'000, stays below the 32-bit limit of
// 2'147'483'647, with 768 pixels to spare for positions outside the image.
constexpr int longest = 32'000; // The most pixels in a direction whose coordinates fit 32 bits.

// 1.5 is 0x18000, which shifts to 0x180 and masks to 128. The shift rounds down, so -0.25 gives
// 192, the distance from pixel -1.
int fraction(int64_t fixed) { return int(fixed >> (bits - 8) & 255); } // In 256ths of a pixel.

// One bilinear sample covers two source pixels in each direction.
int samplesFor(double pixels) { return int(std::clamp(std::ceil(pixels / 2 - 0.1), 1.0, 4.0)); }

} // namespace

// A step of 3 source pixels takes ceil(1.4) = 2 samples, and steps beyond about 8.2 still take 4.
// Blocks are ruled out for `Repeat`, because `Taps` cannot wrap, and for images one pixel wide or
// high, which have no neighbour to blend with.
Sampler::Sampler(const Pixels& picture, const Matrix& toTarget, Outside outside, bool smooth)
    : picture_(picture),
      toSource_(toTarget.inverted()),
      stepX_(fixed({toSource_.a, toSource_.b})),
      stepY_(fixed({toSource_.c, toSource_.d})),
      columns_(samplesFor(std::hypot(toSource_.a, toSource_.b))),
      rows_(samplesFor(std::hypot(toSource_.c, toSource_.d))),
      outside_(outside),
      margin_(outside == Nothing ? 0.5 : 0),
      smooth_(smooth),
      inBlocks_(outside != Repeat && std::min(picture.width, picture.height) > 1 &&
                std::max(picture.width, picture.height) < longest) {
    assert(!picture.data.empty());
}

// Keeps the pixels x of a row for which start + x × step lies in the image or its margin.
inline void Sampler::keepInside(double start, double step, double size, double& from, double& to) const {
    // The bias keeps a pixel whose centre lies exactly between two images from being dropped by both.
    constexpr double bias = 1e-6, noStep = 1e-12;
    // With size 4, no margin, start 0.5 and step 1, the limits are just below -0.5 and 3.5, which
    // keeps pixels 0 to 3.
    const double low = -margin_ - bias - start, high = size + margin_ - bias - start;
    if (std::abs(step) < noStep) {
        // The whole row has the same coordinate here, so it is kept or dropped as one; dividing by
        // the step would give useless limits.
        if (low > 0 || high <= 0) to = from;
    } else if (step > 0) {
        from = std::max(from, std::ceil(low / step));
        to = std::min(to, std::ceil(high / step));
    } else {
        // A negative step swaps the limits, and the upper one is exclusive, hence floor + 1 rather
        // than ceil. Start 3.5 with step -1 again keeps pixels 0 to 3.
        from = std::max(from, std::floor(high / step) + 1);
        to = std::min(to, std::floor(low / step) + 1);
    }
}

VECTORIZED void Sampler::narrow(int y, int& from, int& to) const {
    // This is the centre of column 0, not of `from`, so that x in `keepInside` is the target
    // column itself.
    const Point start = toSource_.apply(Point{0.5, y + 0.5});
    double left = from, right = to;
    keepInside(start.x, toSource_.a, picture_.width, left, right);
    keepInside(start.y, toSource_.b, picture_.height, left, right);
    // The ends have only moved inwards, so they fit an int. If they crossed they may be huge, and
    // are not converted.
    if (left < right) from = int(left), to = int(right);
    else to = from;
}

Sampler::TexCoord Sampler::fixed(Point p) {
    // The clamp keeps the product near 6.6e16 at most, which fits 64 bits even for extreme
    // transforms. Adding 0.5 before the floor rounds to the nearest step.
    const auto parts = [](double v) { return Fixed(std::floor(std::clamp(v, -1e12, 1e12) * one + 0.5)); };
    return {parts(p.x), parts(p.y)};
}

VECTORIZED void Sampler::row(int x, int y, int count, uint32_t* out) const {
    // Each call starts from an exact position. The rounded step is off by at most 2^-17, so after
    // 4096 pixels the drift is at most 1/32 of a source pixel.
    const Point start = toSource_.apply(Point{x + 0.5, y + 0.5});
    if (!smooth_) {
        TexCoord coord = fixed(start);
        for (int i = 0; i < count; ++i, coord = coord + stepX_) out[i] = at(coord.u >> bits, coord.v >> bits);
        return;
    }
    // Bilinear weights count from pixel centres. After this shift, a sample at the centre of pixel
    // k has the coordinate k and a fraction of 0.
    TexCoord coord = fixed(start - Point{0.5, 0.5});
    if (columns_ * rows_ > 1) return minify(coord, count, out);
    if (!inBlocks_) {
        for (int i = 0; i < count; ++i, coord = coord + stepX_) out[i] = bilinear(coord);
        return;
    }
    // The constant weights need a step of exactly one pixel along the row, and the fast path
    // handles the outside only by repeating the edge.
    const bool translated = stepX_.u == Fixed(one) && stepX_.v == 0 && outside_ == Edge;
    if (translated) bilinearTranslated(coord, count, out);
    else bilinearBlocks(coord, count, out);
}

void Sampler::minify(TexCoord coord, int count, uint32_t* out) const {
    const float fraction = 1.f / float(columns_ * rows_);
    const auto offset = [](TexCoord step, int sample, int samples) {
        // Two samples give -1 and 1, which become a quarter of a step to either side; four give
        // -3/8, -1/8, 1/8 and 3/8. The grid thus stays centred on the pixel.
        const int twice = 2 * sample + 1 - samples; // Twice the offset from the centre.
        return TexCoord{step.u * twice / (2 * samples), step.v * twice / (2 * samples)};
    };
    for (int i = 0; i < count; ++i, coord = coord + stepX_) {
        I32x4 sum;
        for (int row = 0; row < rows_; ++row)
            for (int column = 0; column < columns_; ++column)
                sum += I32x4(bilinear(coord + offset(stepX_, column, columns_) + offset(stepY_, row, rows_)));
        out[i] = I32x4::mix(sum, fraction, I32x4(), 0);
    }
}

uint32_t Sampler::at(Fixed x, Fixed y) const {
    const Fixed width = picture_.width, height = picture_.height;
    if (x < 0 || y < 0 || x >= width || y >= height) {
        if (outside_ == Nothing) return 0;
        // The remainder of a negative number is negative, so the width is added and the remainder
        // taken again: -1 in a width of 4 becomes 3.
        if (outside_ == Repeat) x = (x % width + width) % width, y = (y % height + height) % height;
        else x = std::clamp<Fixed>(x, 0, width - 1), y = std::clamp<Fixed>(y, 0, height - 1);
    }
    return picture_.row(int(y))[x];
}

uint32_t Sampler::bilinear(TexCoord coord) const {
    // The shift rounds down, so a coordinate of -0.25 pairs pixel -1 with pixel 0, and `at`
    // applies the wrap mode to each of the four separately.
    const Fixed x = coord.u >> bits, y = coord.v >> bits;
    const uint32_t top[] = {at(x, y), at(x + 1, y)}, bottom[] = {at(x, y + 1), at(x + 1, y + 1)};
    return interpolate(top, bottom, fraction(coord.u), fraction(coord.v)).first();
}

namespace {

// The two neighbouring source pixels that a block of samples blends in one direction, and their weights in 256ths. The
// first always lies inside the image, and so does its neighbour; what a sample takes from outside has no weight.
template <class Block> struct Taps {
    using Ints = typename VectorOf<int32_t, Block::size>::Type;
    Ints first;
    Block weights, nextWeights;

    Taps(int start, int step, int size, bool clamps) {
        Ints position = start + Ints(Block::indices().lanes) * step;
        if (clamps) clamp(position, (size - 1) << bits);
        first = position >> bits;
        // At the last pixel, `first` is held one lower, so that its neighbour exists. The distance
        // is then 256, which gives all the weight to the neighbour. This needs a size of at least
        // 2.
        clamp(first, size - 2);
        const Ints past = (position - (first << bits)) >> (bits - 8);
        setWeights(weights, past);
        setWeights(nextWeights, past - 256);
    }
    static void clamp(Ints& values, int high) {
        values = values > 0 ? values : Ints{};
        values = values < high ? values : Ints{} + high;
    }
    static void setWeights(Block& weights, const Ints& distance) {
        // The weight falls from 256 at the pixel to 0 one pixel away. Without clamping, a position
        // of -0.25 gives the first pixel 192 and its neighbour 0, so the missing 64 fade the edge.
        const Ints left = 256 - (distance < 0 ? -distance : distance);
        weights.lanes = typename Block::Lanes(left > 0 ? left : Ints{});
    }
    Block blend(const Block& pixels, const Block& next) const {
        return (pixels.channels() * weights + next.channels() * nextWeights).dividedBy256();
    }
};

} // namespace

void Sampler::bilinearBlocks(TexCoord coord, int count, uint32_t* out) const {
    const int width = picture_.width, height = picture_.height;
    const uint32_t* const pixels = picture_.data.data();
    const bool clamps = outside_ == Edge;
    inBlocks(count, [&]<class Block>(const Block&, int i) {
        const TexCoord start = coord + stepX_ * i;
        const Taps<Block> across(int(start.u), int(stepX_.u), width, clamps),
            down(int(start.v), int(stepX_.v), height, clamps);
        // Both sides are below 32'000, so the product stays below 1.03e9 and fits 32 bits.
        const auto offsets = down.first * width + across.first;
        const uint32_t* taps[Block::size];
#pragma GCC unroll 8
        for (int lane = 0; lane < Block::size; ++lane) taps[lane] = pixels + offsets[lane];
        const auto [topLeft, topRight] = Block::gatherPairs(taps, 0);
        // The row below starts `width` pixels further on; it exists because `down.first` is at
        // most height - 2.
        const auto [bottomLeft, bottomRight] = Block::gatherPairs(taps, width);
        across.blend(down.blend(topLeft, bottomLeft), down.blend(topRight, bottomRight)).store(out + i);
    });
}

// The fast path for pure translations, where every pixel has the same weights.
void Sampler::bilinearTranslated(TexCoord coord, int count, uint32_t* out) const {
    const Fixed lastColumn = Fixed(picture_.width - 1) << bits, lastRow = Fixed(picture_.height - 1) << bits;
    coord.v = std::clamp<Fixed>(coord.v, 0, lastRow);
    const uint32_t* const top = picture_.row(int(coord.v >> bits));
    const int down = fraction(coord.v);
    // On the last row the clamped fraction is 0, so the row below, which does not exist, is not
    // addressed.
    const uint32_t* const bottom = down > 0 ? top + picture_.width : top;
    const auto edge = [&](int i, int x) {
        const uint32_t upper[] = {top[x], 0}, lower[] = {bottom[x], 0};
        out[i] = interpolate(upper, lower, 0, down).first();
    };
    int i = 0;
    // Pixels left of the first centre or right of the last repeat the edge column. What remains
    // has both horizontal neighbours inside the image.
    for (; i < count && coord.u < 0; ++i, coord.u += stepX_.u) edge(i, 0);
    for (; count > i && coord.u + ((count - 1 - i) * stepX_.u) >= lastColumn; --count)
        edge(count - 1, picture_.width - 1);

    // The four weights add up to 256 despite the rounding of `corner`. For across 128 and down 64,
    // `corner` is 32 and they are 96, 96, 32 and 32.
    const int first = int(coord.u >> bits), across = fraction(coord.u), corner = across * down / 256;
    inBlocks(count - i, [=, out = out + i]<class Block>(const Block&, int i) {
        const auto tap = [i, first](const uint32_t* row, int weight) {
            return Block::load(row + first + i).channels() * Block::all(uint32_t(weight));
        };
        auto sum = tap(top, 256 - across - down + corner) + tap(top + 1, across - corner);
        if (down > 0) sum = sum + tap(bottom, down - corner) + tap(bottom + 1, corner);
        sum.dividedBy256().store(out + i);
    });
}

} // namespace platform
