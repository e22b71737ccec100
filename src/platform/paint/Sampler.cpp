#include "platform/paint/Sampler.h"

#include "platform/paint/lanes.h"

namespace platform {

namespace {

constexpr int bits = 16;
constexpr double one = 1 << bits;

int part(int64_t fixed) { return int(fixed >> (bits - 8) & 255); } // of the way to the next pixel, in 256ths

// One place mixes two pixels each way.
int placesFor(double pixels) { return int(std::clamp(std::ceil(pixels / 2 - 0.1), 1.0, 4.0)); }

// Two pixels above two others.
uint32_t mix(const uint32_t* top, const uint32_t* bottom, int across, int down) {
    const Eight half = Eight::all(128);
    const Eight columns =
        (Eight::load(top) * Eight::all(256 - down) + Eight::load(bottom) * Eight::all(down) + half).high();
    const Eight weighed = columns * Eight::halves(256 - across, across);
    return (weighed + weighed.second() + half).high().first();
}

} // namespace

Sampler::Sampler(const Pixels& picture, const Matrix& toTarget, Outside outside, bool smooth)
    : picture_(picture),
      back_(toTarget.inverted()),
      step_(fixed({back_.a, back_.b})),
      down_(fixed({back_.c, back_.d})),
      columns_(placesFor(std::hypot(back_.a, back_.b))),
      rows_(placesFor(std::hypot(back_.c, back_.d))),
      outside_(outside),
      margin_(outside == Nothing ? 0.5 : 0),
      smooth_(smooth) {}

bool Sampler::covers(int x, int y) const {
    // Where pictures meet on a pixel's centre, rounding must not leave it to none of them.
    const Point p = back_.apply(Point{x + 0.5, y + 0.5}) + Point{1e-6, 1e-6};
    return p.x >= -margin_ && p.y >= -margin_ && p.x < picture_.width + margin_ && p.y < picture_.height + margin_;
}

void Sampler::narrow(int y, int& from, int& to) const {
    const Point start = back_.apply(Point{0.5, y + 0.5});
    double left = from, right = to;
    const auto keep = [&](double at, double step, double size) {
        if (step == 0) return;
        const double a = (-margin_ - at) / step, b = (size + margin_ - at) / step;
        left = std::max(left, std::min(a, b) - 1);
        right = std::min(right, std::max(a, b) + 1);
    };
    keep(start.x, back_.a, picture_.width);
    keep(start.y, back_.b, picture_.height);
    if (!(left < right)) {
        to = from;
        return;
    }
    from = int(std::ceil(left)), to = int(std::floor(right));
    while (from < to && !covers(from, y)) ++from;
    while (from < to && !covers(to - 1, y)) --to;
}

Sampler::Spot Sampler::fixed(Point p) {
    const auto parts = [](double v) { return Fixed(std::floor(std::clamp(v, -1e12, 1e12) * one + 0.5)); };
    return {parts(p.x), parts(p.y)};
}

void Sampler::row(int x, int y, int count, uint32_t* out) const {
    const Point start = back_.apply(Point{x + 0.5, y + 0.5});
    if (!smooth_) {
        Spot spot = fixed(start);
        for (int i = 0; i < count; ++i, spot = spot + step_) out[i] = at(spot.u >> bits, spot.v >> bits);
        return;
    }
    Spot spot = fixed(start - Point{0.5, 0.5});
    if (columns_ * rows_ > 1) return reduce(spot, count, out);
    int i = 0, inner = count;
    for (; i < count && !isInner(spot); ++i, spot = spot + step_) out[i] = mixed(spot);
    while (inner > i && !isInner(spot + step_ * (inner - 1 - i))) --inner;
    const bool shifted = step_.u == Fixed(one) && step_.v == 0;
    (this->*(shifted ? &Sampler::mixShifted : &Sampler::mixInner))(spot, inner - i, out + i);
    for (spot = spot + step_ * (inner - i); inner < count; ++inner, spot = spot + step_) out[inner] = mixed(spot);
}

void Sampler::reduce(Spot spot, int count, uint32_t* out) const {
    const float part = 1.f / float(columns_ * rows_);
    const auto aside = [](Spot step, int place, int places) {
        const int twice = 2 * place + 1 - places; // from the middle
        return Spot{step.u * twice / (2 * places), step.v * twice / (2 * places)};
    };
    for (int i = 0; i < count; ++i, spot = spot + step_) {
        Four sum;
        for (int row = 0; row < rows_; ++row)
            for (int column = 0; column < columns_; ++column)
                sum += Four(mixed(spot + aside(step_, column, columns_) + aside(down_, row, rows_)));
        out[i] = Four::mix(sum, part, Four(), 0);
    }
}

bool Sampler::isInner(Spot s) const {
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

uint32_t Sampler::mixed(Spot spot) const {
    const Fixed x = spot.u >> bits, y = spot.v >> bits;
    const uint32_t top[] = {at(x, y), at(x + 1, y)}, bottom[] = {at(x, y + 1), at(x + 1, y + 1)};
    return mix(top, bottom, part(spot.u), part(spot.v));
}

void Sampler::mixInner(Spot spot, int count, uint32_t* out) const {
    const uint32_t* const pixels = picture_.data.data();
    const ptrdiff_t width = picture_.width;
    for (int i = 0; i < count; ++i, spot = spot + step_) {
        const uint32_t* const top = pixels + (spot.v >> bits) * width + (spot.u >> bits);
        out[i] = mix(top, top + width, part(spot.u), part(spot.v));
    }
}

// Neither turned nor scaled: all pixels are mixed in the same way.
void Sampler::mixShifted(Spot spot, int count, uint32_t* out) const {
    if (count <= 0) return;
    const uint32_t* top = picture_.row(int(spot.v >> bits)) + (spot.u >> bits);
    const uint32_t* bottom = top + picture_.width;
    const int across = part(spot.u), down = part(spot.v);
    const int corner = across * down / 256;
    const Eight topLeft = Eight::all(256 - across - down + corner), topRight = Eight::all(across - corner);
    const Eight bottomLeft = Eight::all(down - corner), bottomRight = Eight::all(corner), half = Eight::all(128);
    int i = 0;
    for (; i + 1 < count; i += 2) {
        Eight sum = Eight::load(top + i) * topLeft + Eight::load(top + i + 1) * topRight + half;
        if (down > 0) sum = sum + Eight::load(bottom + i) * bottomLeft + Eight::load(bottom + i + 1) * bottomRight;
        sum.high().store(out + i);
    }
    if (i < count) out[i] = mix(top + i, bottom + i, across, down);
}

} // namespace platform
