#include "platform/paint/Sampler.h"

#include "platform/paint/PixelBlock.h"
#include "platform/paint/simd.h"

#include <cassert>

namespace platform {

namespace {

constexpr int bits = 16;
constexpr double one = 1 << bits;

int fraction(int64_t fixed) { return int(fixed >> (bits - 8) & 255); } // In 256ths of a pixel.

// One bilinear sample covers two source pixels in each direction.
int samplesFor(double pixels) { return int(std::clamp(std::ceil(pixels / 2 - 0.1), 1.0, 4.0)); }

} // namespace

Sampler::Sampler(const Pixels& picture, const Matrix& toTarget, Outside outside, bool smooth)
    : picture_(picture),
      toSource_(toTarget.inverted()),
      stepX_(fixed({toSource_.a, toSource_.b})),
      stepY_(fixed({toSource_.c, toSource_.d})),
      columns_(samplesFor(std::hypot(toSource_.a, toSource_.b))),
      rows_(samplesFor(std::hypot(toSource_.c, toSource_.d))),
      outside_(outside),
      margin_(outside == Nothing ? 0.5 : 0),
      smooth_(smooth) {
    assert(!picture.data.empty());
}

bool Sampler::covers(int x, int y) const {
    // The bias keeps a pixel whose centre lies exactly between two images from being dropped by both.
    const Point p = toSource_.apply(Point{x + 0.5, y + 0.5}) + Point{1e-6, 1e-6};
    return p.x >= -margin_ && p.y >= -margin_ && p.x < picture_.width + margin_ && p.y < picture_.height + margin_;
}

VECTORIZED void Sampler::narrow(int y, int& from, int& to) const {
    const Point start = toSource_.apply(Point{0.5, y + 0.5});
    double left = from, right = to;
    const auto keep = [&](double at, double step, double size) {
        if (step == 0) return;
        const double a = (-margin_ - at) / step, b = (size + margin_ - at) / step;
        left = std::max(left, std::min(a, b) - 1);
        right = std::min(right, std::max(a, b) + 1);
    };
    keep(start.x, toSource_.a, picture_.width);
    keep(start.y, toSource_.b, picture_.height);
    if (!(left < right)) {
        to = from;
        return;
    }
    from = int(std::ceil(left)), to = int(std::floor(right));
    while (from < to && !covers(from, y)) ++from;
    while (from < to && !covers(to - 1, y)) --to;
}

Sampler::TexCoord Sampler::fixed(Point p) {
    const auto parts = [](double v) { return Fixed(std::floor(std::clamp(v, -1e12, 1e12) * one + 0.5)); };
    return {parts(p.x), parts(p.y)};
}

VECTORIZED void Sampler::row(int x, int y, int count, uint32_t* out) const {
    const Point start = toSource_.apply(Point{x + 0.5, y + 0.5});
    if (!smooth_) {
        TexCoord coord = fixed(start);
        for (int i = 0; i < count; ++i, coord = coord + stepX_) out[i] = at(coord.u >> bits, coord.v >> bits);
        return;
    }
    TexCoord coord = fixed(start - Point{0.5, 0.5});
    if (columns_ * rows_ > 1) return minify(coord, count, out);
    int i = 0, inner = count;
    for (; i < count && !isInner(coord); ++i, coord = coord + stepX_) out[i] = bilinear(coord);
    while (inner > i && !isInner(coord + stepX_ * (inner - 1 - i))) --inner;
    const bool shifted = stepX_.u == Fixed(one) && stepX_.v == 0;
    if (shifted) bilinearTranslated(coord, inner - i, out + i);
    else bilinearInner(coord, inner - i, out + i);
    for (coord = coord + stepX_ * (inner - i); inner < count; ++inner, coord = coord + stepX_)
        out[inner] = bilinear(coord);
}

void Sampler::minify(TexCoord coord, int count, uint32_t* out) const {
    const float fraction = 1.f / float(columns_ * rows_);
    const auto offset = [](TexCoord step, int sample, int samples) {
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

bool Sampler::isInner(TexCoord s) const {
    return s.u >= 0 && s.v >= 0 && s.u >> bits < picture_.width - 1 && s.v >> bits < picture_.height - 1;
}

uint32_t Sampler::at(Fixed x, Fixed y) const {
    const Fixed width = picture_.width, height = picture_.height;
    if (x < 0 || y < 0 || x >= width || y >= height) {
        if (outside_ == Nothing) return 0;
        if (outside_ == Repeat) x = (x % width + width) % width, y = (y % height + height) % height;
        else x = std::clamp<Fixed>(x, 0, width - 1), y = std::clamp<Fixed>(y, 0, height - 1);
    }
    return picture_.row(int(y))[x];
}

uint32_t Sampler::bilinear(TexCoord coord) const {
    const Fixed x = coord.u >> bits, y = coord.v >> bits;
    const uint32_t top[] = {at(x, y), at(x + 1, y)}, bottom[] = {at(x, y + 1), at(x + 1, y + 1)};
    return interpolate(top, bottom, fraction(coord.u), fraction(coord.v)).first();
}

void Sampler::bilinearInner(TexCoord coord, int count, uint32_t* out) const {
    const uint32_t* const pixels = picture_.data.data();
    const ptrdiff_t width = picture_.width;
    const TexCoord step = stepX_;
    inBlocks(count, [&]<class Block>(const Block&, int first) {
        const auto fractions = [](Fixed start, Fixed increment) {
            return Block{(uint32_t(start) + Block::indices().lanes * uint32_t(increment)) >> (bits - 8) & 255};
        };
        const Block across = fractions(coord.u, step.u), down = fractions(coord.v, step.v);
        const uint32_t* taps[Block::size];
#pragma GCC unroll 8
        for (int i = 0; i < Block::size; ++i, coord = coord + step)
            taps[i] = pixels + (coord.v >> bits) * width + (coord.u >> bits);
        const auto [topLeft, topRight] = Block::gatherPairs(taps, 0);
        const auto [bottomLeft, bottomRight] = Block::gatherPairs(taps, width);
        topLeft.mixedWith(bottomLeft, down).mixedWith(topRight.mixedWith(bottomRight, down), across).store(out + first);
    });
}

// The fast path for pure translations, where every pixel has the same weights.
void Sampler::bilinearTranslated(TexCoord coord, int count, uint32_t* out) const {
    if (count <= 0) return;
    const uint32_t* const top = picture_.row(int(coord.v >> bits)) + (coord.u >> bits);
    const uint32_t* const bottom = top + picture_.width;
    const int across = fraction(coord.u), down = fraction(coord.v), corner = across * down / 256;
    inBlocks(count, [=]<class Block>(const Block&, int i) {
        const auto tap = [i](const uint32_t* row, int weight) {
            return Block::load(row + i).channels() * Block::all(uint32_t(weight));
        };
        auto sum = tap(top, 256 - across - down + corner) + tap(top + 1, across - corner);
        if (down > 0) sum = sum + tap(bottom, down - corner) + tap(bottom + 1, corner);
        sum.dividedBy256().store(out + i);
    });
}

} // namespace platform
