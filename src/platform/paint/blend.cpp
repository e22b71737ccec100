#include "platform/paint/blend.h"

#include "platform/paint/pixelMath.h"
#include "platform/paint/simd.h"

#include <cmath>
#include <cstring>

namespace platform {

namespace {

constexpr int blockSize = 8; // Most blocks of pixels are opaque or empty and skip the blending.

enum class Opacity { Transparent, Mixed, Opaque };
Opacity blockOpacity(const uint32_t* pixels) {
    uint32_t any = 0, all = ~0u;
    for (int i = 0; i < blockSize; ++i) any |= pixels[i], all &= pixels[i];
    return any == 0 ? Opacity::Transparent : alphaOf(all) == 255 ? Opacity::Opaque : Opacity::Mixed;
}

void normalRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    const U16x8 fade = U16x8::all(int(alpha)), max = U16x8::all(255);
    const auto blendPair = [&](int i) {
        U16x8 top = U16x8::load(source + i);
        if (alpha < 255) top = faded(top, fade);
        (top + faded(U16x8::load(target + i), max - top.alphas())).store(target + i);
    };
    int i = 0;
    for (; i + blockSize <= count; i += blockSize) {
        const Opacity opacity = blockOpacity(source + i);
        if (opacity == Opacity::Transparent) continue;
        if (opacity == Opacity::Opaque && alpha == 255)
            std::memcpy(target + i, source + i, blockSize * sizeof(uint32_t));
        else
            for (int j = 0; j < blockSize; j += 2) blendPair(i + j);
    }
    for (; i + 2 <= count; i += 2) blendPair(i);
    if (i < count) target[i] = over(faded(source[i], alpha), target[i]);
}

void multiplyRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    const U16x8 fade = U16x8::all(int(alpha)), max = U16x8::all(255);
    const auto multiplied = [&](U16x8 top, U16x8 below) {
        top = faded(top, fade);
        return faded(top, max - below.alphas()) + faded(below, max - top.alphas() + top);
    };
    int i = 0;
    for (; i + 2 <= count; i += 2) multiplied(U16x8::load(source + i), U16x8::load(target + i)).store(target + i);
    if (i == count) return;
    const uint32_t top[] = {source[i], 0}, below[] = {target[i], 0};
    target[i] = multiplied(U16x8::load(top), U16x8::load(below)).first();
}

// The separable blend function of a mode, on one channel of straight colour from 0 to 1.
template <Blend mode> float blendChannel(float below, float source) {
    switch (mode) {
    case Blend::Screen: return below + source - below * source;
    case Blend::Lighten: return std::max(below, source);
    case Blend::Darken: return std::min(below, source);
    case Blend::Difference: return std::abs(below - source);
    case Blend::Invert: return 1 - below;
    case Blend::Overlay: return below < 0.5f ? 2 * below * source : 1 - 2 * (1 - below) * (1 - source);
    case Blend::HardLight: return source < 0.5f ? 2 * below * source : 1 - 2 * (1 - below) * (1 - source);
    default: return source;
    }
}

template <Blend mode> void separableRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    for (int i = 0; i < count; ++i) {
        const uint32_t top = faded(source[i], alpha), below = target[i];
        const float topAlpha = float(alphaOf(top)) / 255, belowAlpha = float(alphaOf(below)) / 255;
        if (topAlpha == 0) continue;
        const auto channel = [&](uint32_t topChannel, uint32_t belowChannel) {
            const float s = float(topChannel) / 255, d = float(belowChannel) / 255;
            const float mix = belowAlpha > 0 ? blendChannel<mode>(d / belowAlpha, s / topAlpha) : 0;
            const float sum = s * (1 - belowAlpha) + d * (1 - topAlpha) + topAlpha * belowAlpha * mix;
            return uint32_t(std::clamp(sum, 0.f, 1.f) * 255 + 0.5f);
        };
        target[i] = packed(alphaOf(over(top, below)), channel(redOf(top), redOf(below)),
                           channel(greenOf(top), greenOf(below)), channel(blueOf(top), blueOf(below)));
    }
}

template <class Pixel>
void eachPixel(const uint32_t* source, uint32_t* target, int count, uint32_t alpha, Pixel pixel) {
    for (int i = 0; i < count; ++i) target[i] = pixel(faded(source[i], alpha), target[i]);
}

template <class Channel> uint32_t eachChannel(uint32_t a, uint32_t b, Channel channel) {
    return packed(channel(alphaOf(a), alphaOf(b)), channel(redOf(a), redOf(b)), channel(greenOf(a), greenOf(b)),
                  channel(blueOf(a), blueOf(b)));
}

void addRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    eachPixel(source, target, count, alpha, [](uint32_t top, uint32_t below) {
        return eachChannel(top, below, [](uint32_t s, uint32_t d) { return std::min(255u, s + d); });
    });
}

void subtractRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    eachPixel(source, target, count, alpha, [](uint32_t top, uint32_t below) {
        const uint32_t color = eachChannel(top, below, [](uint32_t s, uint32_t d) { return d > s ? d - s : 0; });
        return (color & 0xFFFFFF) | (over(top, below) & 0xFF000000);
    });
}

void alphaRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    eachPixel(source, target, count, alpha,
              [](uint32_t top, uint32_t below) { return alphaOf(top) ? faded(below, alphaOf(top)) : below; });
}

void eraseRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    eachPixel(source, target, count, alpha,
              [](uint32_t top, uint32_t below) { return faded(below, 255 - alphaOf(top)); });
}

} // namespace

BlendRow blendRow(Blend blend) {
    switch (blend) {
    case Blend::Normal:
    case Blend::Layer: return normalRow;
    case Blend::Multiply: return multiplyRow;
    case Blend::Screen: return separableRow<Blend::Screen>;
    case Blend::Lighten: return separableRow<Blend::Lighten>;
    case Blend::Darken: return separableRow<Blend::Darken>;
    case Blend::Difference: return separableRow<Blend::Difference>;
    case Blend::Add: return addRow;
    case Blend::Subtract: return subtractRow;
    case Blend::Invert: return separableRow<Blend::Invert>;
    case Blend::Alpha: return alphaRow;
    case Blend::Erase: return eraseRow;
    case Blend::Overlay: return separableRow<Blend::Overlay>;
    case Blend::HardLight: return separableRow<Blend::HardLight>;
    }
    return normalRow;
}

void maskRow(uint32_t* pixels, const uint32_t* mask, int count) {
    for (int i = 0; i < count; ++i) pixels[i] = faded(pixels[i], alphaOf(mask[i]));
}

void transformRow(uint32_t* pixels, int count, const ColorTransform& by) {
    if (by.alphaFactor != 1 || by.alphaOffset != 0) {
        for (int i = 0; i < count; ++i) pixels[i] = premultiplied(transformed(straight(pixels[i]), by));
        return;
    }
    for (int i = 0; i < count; ++i) { // Alpha is unchanged, so the colours can stay premultiplied.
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
