/*
 * Reads a filter list: a count byte, then for each filter a kind byte and the fields of that kind.
 * readFilter() returns early for convolutions, colour matrices and blurs; shadows, glows and
 * bevels share the sequence after that. The fields must be read in stored order, as each read
 * moves the reader on.
 */
#include "platform/clip/filters.h"

#include <numbers>

namespace platform {

namespace {
void readKernel(BitReader& in, Filter::Kernel& kernel) {
    kernel.columns = in.byte();
    kernel.rows = in.byte();
    constexpr int most = 15; // per side; larger kernels would take minutes to render
    if (kernel.columns > most || kernel.rows > most) throw MalformedClip{"a filter is too large"};
    kernel.divisor = in.real();
    kernel.bias = in.real();
    // At most 15 * 15 = 225 weights, since the sides were checked first.
    kernel.weights.resize(static_cast<size_t>(kernel.columns) * kernel.rows);
    for (float& weight : kernel.weights) weight = in.real();
    kernel.outside = in.rgba();
    // Six skipped bits and two flags make one byte.
    in.bits(6);
    kernel.clamps = in.flag();
    kernel.keepsAlpha = in.flag();
}

void readColors(BitReader& in, Filter& filter) {
    if (filter.kind == Filter::GradientGlow || filter.kind == Filter::GradientBevel) {
        filter.stops.resize(in.byte());
        for (auto& stop : filter.stops) stop.color = in.rgba();
        // All colours are stored before all ratios, so the two loops can't be merged.
        for (auto& stop : filter.stops) stop.ratio = in.byte();
        return;
    }
    if (filter.kind == Filter::Bevel) filter.highlight = in.rgba();
    filter.color = in.rgba();
}

Filter readFilter(BitReader& in) {
    // The kind byte is the index here, so the order matters: 0 is a drop shadow, 7 a gradient
    // bevel.
    constexpr Filter::Kind kinds[] = {Filter::DropShadow,  Filter::Blur,         Filter::Glow,
                                      Filter::Bevel,       Filter::GradientGlow, Filter::Convolution,
                                      Filter::ColorMatrix, Filter::GradientBevel};
    const uint8_t number = in.byte();
    if (number >= std::size(kinds)) throw MalformedClip{"a filter of an unknown kind"};
    Filter filter;
    filter.kind = kinds[number];
    if (filter.kind == Filter::Convolution) {
        readKernel(in, filter.kernel);
        return filter;
    }
    if (filter.kind == Filter::ColorMatrix) {
        for (float& factor : filter.matrix) factor = in.real();
        return filter;
    }

    const bool blur = filter.kind == Filter::Blur;
    if (!blur) readColors(in, filter);
    filter.blurX = in.fixed();
    filter.blurY = in.fixed();
    if (blur) {
        filter.quality = static_cast<int>(in.bits(5));
        in.bits(3);
        return filter;
    }
    // A plain glow stores neither angle nor distance. The angle is stored in radians and kept in
    // degrees.
    if (filter.kind != Filter::Glow) {
        filter.angle = in.fixed() * 180 / std::numbers::pi;
        filter.distance = in.fixed();
    }
    filter.strength = in.shortFixed();
    filter.inner = in.flag();
    filter.knockout = in.flag();
    filter.hideObject = !in.flag();
    // The three flags above and these bits fill one byte: 3 + 5 here, 3 + 1 + 4 in the other
    // branch.
    if (filter.kind == Filter::DropShadow || filter.kind == Filter::Glow) filter.quality = static_cast<int>(in.bits(5));
    else {
        const bool onTop = in.flag();
        // `onTop` takes precedence over `inner`.
        filter.side = onTop ? Filter::Full : filter.inner ? Filter::Inner : Filter::Outer;
        filter.quality = static_cast<int>(in.bits(4));
    }
    return filter;
}
} // namespace

Filters readFilters(BitReader& in) {
    Filters filters(in.byte());
    for (Filter& filter : filters) filter = readFilter(in);
    return filters;
}

} // namespace platform
