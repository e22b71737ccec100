#include "platform/paint/blend.h"

#include "platform/paint/lanes.h"
#include "platform/paint/pixelMath.h"

#include <cmath>
#include <cstring>

namespace platform {

namespace {

constexpr int atOnce = 8; // pixels; most rows are sky and grass, or nothing at all

enum class Filling { Nothing, Mixed, Opaque };
Filling filling(const uint32_t* pixels) {
    uint32_t any = 0, all = ~0u;
    for (int i = 0; i < atOnce; ++i) any |= pixels[i], all &= pixels[i];
    return any == 0 ? Filling::Nothing : alphaOf(all) == 255 ? Filling::Opaque : Filling::Mixed;
}

void normalRow(const uint32_t* upper, uint32_t* onto, int count, uint32_t alpha) {
    const Eight fade = Eight::all(int(alpha)), whole = Eight::all(255);
    const auto two = [&](int i) {
        Eight top = Eight::load(upper + i);
        if (alpha < 255) top = faded(top, fade);
        (top + faded(Eight::load(onto + i), whole - top.alphas())).store(onto + i);
    };
    int i = 0;
    for (; i + atOnce <= count; i += atOnce) {
        const Filling seen = filling(upper + i);
        if (seen == Filling::Nothing) continue;
        if (seen == Filling::Opaque && alpha == 255) std::memcpy(onto + i, upper + i, atOnce * sizeof(uint32_t));
        else
            for (int j = 0; j < atOnce; j += 2) two(i + j);
    }
    for (; i + 2 <= count; i += 2) two(i);
    if (i < count) onto[i] = over(faded(upper[i], alpha), onto[i]);
}

void multiplyRow(const uint32_t* upper, uint32_t* onto, int count, uint32_t alpha) {
    const Eight fade = Eight::all(int(alpha)), whole = Eight::all(255);
    const auto multiplied = [&](Eight top, Eight below) {
        top = faded(top, fade);
        return faded(top, whole - below.alphas()) + faded(below, whole - top.alphas() + top);
    };
    int i = 0;
    for (; i + 2 <= count; i += 2) multiplied(Eight::load(upper + i), Eight::load(onto + i)).store(onto + i);
    if (i == count) return;
    const uint32_t top[] = {upper[i], 0}, below[] = {onto[i], 0};
    onto[i] = multiplied(Eight::load(top), Eight::load(below)).first();
}

// How a mode mixes one channel of the straight colours, 0 to 1.
template <Blend mode> float mixed(float below, float upper) {
    switch (mode) {
    case Blend::Screen: return below + upper - below * upper;
    case Blend::Lighten: return std::max(below, upper);
    case Blend::Darken: return std::min(below, upper);
    case Blend::Difference: return std::abs(below - upper);
    case Blend::Invert: return 1 - below;
    case Blend::Overlay: return below < 0.5f ? 2 * below * upper : 1 - 2 * (1 - below) * (1 - upper);
    case Blend::HardLight: return upper < 0.5f ? 2 * below * upper : 1 - 2 * (1 - below) * (1 - upper);
    default: return upper;
    }
}

template <Blend mode> void mixedRow(const uint32_t* upper, uint32_t* onto, int count, uint32_t alpha) {
    for (int i = 0; i < count; ++i) {
        const uint32_t top = faded(upper[i], alpha), below = onto[i];
        const float topAlpha = float(alphaOf(top)) / 255, belowAlpha = float(alphaOf(below)) / 255;
        if (topAlpha == 0) continue;
        const auto channel = [&](uint32_t topChannel, uint32_t belowChannel) {
            const float s = float(topChannel) / 255, d = float(belowChannel) / 255;
            const float mix = belowAlpha > 0 ? mixed<mode>(d / belowAlpha, s / topAlpha) : 0;
            const float sum = s * (1 - belowAlpha) + d * (1 - topAlpha) + topAlpha * belowAlpha * mix;
            return uint32_t(std::clamp(sum, 0.f, 1.f) * 255 + 0.5f);
        };
        onto[i] = packed(alphaOf(over(top, below)), channel(redOf(top), redOf(below)),
                         channel(greenOf(top), greenOf(below)), channel(blueOf(top), blueOf(below)));
    }
}

template <class Pixel> void eachPixel(const uint32_t* upper, uint32_t* onto, int count, uint32_t alpha, Pixel pixel) {
    for (int i = 0; i < count; ++i) onto[i] = pixel(faded(upper[i], alpha), onto[i]);
}

template <class Channel> uint32_t eachChannel(uint32_t a, uint32_t b, Channel channel) {
    return packed(channel(alphaOf(a), alphaOf(b)), channel(redOf(a), redOf(b)), channel(greenOf(a), greenOf(b)),
                  channel(blueOf(a), blueOf(b)));
}

void addRow(const uint32_t* upper, uint32_t* onto, int count, uint32_t alpha) {
    eachPixel(upper, onto, count, alpha, [](uint32_t top, uint32_t below) {
        return eachChannel(top, below, [](uint32_t s, uint32_t d) { return std::min(255u, s + d); });
    });
}

void subtractRow(const uint32_t* upper, uint32_t* onto, int count, uint32_t alpha) {
    eachPixel(upper, onto, count, alpha, [](uint32_t top, uint32_t below) {
        const uint32_t color = eachChannel(top, below, [](uint32_t s, uint32_t d) { return d > s ? d - s : 0; });
        return (color & 0xFFFFFF) | (over(top, below) & 0xFF000000);
    });
}

void alphaRow(const uint32_t* upper, uint32_t* onto, int count, uint32_t alpha) {
    eachPixel(upper, onto, count, alpha,
              [](uint32_t top, uint32_t below) { return alphaOf(top) ? faded(below, alphaOf(top)) : below; });
}

void eraseRow(const uint32_t* upper, uint32_t* onto, int count, uint32_t alpha) {
    eachPixel(upper, onto, count, alpha, [](uint32_t top, uint32_t below) { return faded(below, 255 - alphaOf(top)); });
}

} // namespace

BlendRow blendRow(Blend blend) {
    switch (blend) {
    case Blend::Normal:
    case Blend::Layer: return normalRow;
    case Blend::Multiply: return multiplyRow;
    case Blend::Screen: return mixedRow<Blend::Screen>;
    case Blend::Lighten: return mixedRow<Blend::Lighten>;
    case Blend::Darken: return mixedRow<Blend::Darken>;
    case Blend::Difference: return mixedRow<Blend::Difference>;
    case Blend::Add: return addRow;
    case Blend::Subtract: return subtractRow;
    case Blend::Invert: return mixedRow<Blend::Invert>;
    case Blend::Alpha: return alphaRow;
    case Blend::Erase: return eraseRow;
    case Blend::Overlay: return mixedRow<Blend::Overlay>;
    case Blend::HardLight: return mixedRow<Blend::HardLight>;
    }
    return normalRow;
}

void cutRow(uint32_t* pixels, const uint32_t* mask, int count) {
    for (int i = 0; i < count; ++i) pixels[i] = faded(pixels[i], alphaOf(mask[i]));
}

void transformRow(uint32_t* pixels, int count, const ColorTransform& by) {
    if (by.alphaFactor != 1 || by.alphaOffset != 0) {
        for (int i = 0; i < count; ++i) pixels[i] = premultiplied(transformed(straight(pixels[i]), by));
        return;
    }
    for (int i = 0; i < count; ++i) { // the alpha stays, so the colours can stay premultiplied
        const uint32_t pixel = pixels[i], alpha = alphaOf(pixel);
        const float visible = float(alpha), part = visible / 255;
        const auto channel = [&](uint32_t value, float factor, float offset) {
            return toChannel(std::min(float(value) * factor + offset * part, visible));
        };
        pixels[i] = packed(alpha, channel(redOf(pixel), by.redFactor, by.redOffset),
                           channel(greenOf(pixel), by.greenFactor, by.greenOffset),
                           channel(blueOf(pixel), by.blueFactor, by.blueOffset));
    }
}

} // namespace platform
