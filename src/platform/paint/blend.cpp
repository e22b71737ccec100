/*
 * Combines rows of premultiplied pixels. `blendRow()` maps a mode to a row function, and each of
 * these first fades the source by `alpha`, then writes the result over the target. Normal blending
 * works in blocks and multiplying in pairs of pixels, while the separable modes share one
 * floating-point loop that differs in its channel function. The other functions fill, mask or
 * recolour a row in place. Colour channels must not exceed their alpha on entry, and much of the
 * arithmetic relies on that.
 */
#include "platform/paint/blend.h"

#include "platform/paint/OpacityMap.h"
#include "platform/paint/PixelBlock.h"
#include "platform/paint/pixelMath.h"
#include "platform/paint/simd.h"

#include <cmath>
#include <cstring>

namespace platform {

namespace {

// Classifies a block by reading two pixels at a time, so a count above 1 must be even. A
// transparent premultiplied pixel is 0 throughout, hence the OR of the whole block shows whether
// it is empty, while the AND keeps its alpha bits only if every alpha is 255. A single pixel is
// reported as mixed because the loop would not run, and `any` would wrongly call it transparent.
template <int count> Opacity opacityOf(const uint32_t* pixels) {
    if (count == 1) return Opacity::Mixed;
    constexpr uint64_t alphas = 0xFF000000FF000000;
    uint64_t any = 0, all = alphas;
#pragma GCC unroll 4
    for (int i = 0; i + 1 < count; i += 2) {
        uint64_t pair;
        std::memcpy(&pair, pixels + i, sizeof pair);
        any |= pair, all &= pair;
    }
    return any == 0 ? Opacity::Transparent : all == alphas ? Opacity::Opaque : Opacity::Mixed;
}

// Most blocks of pixels are opaque or empty, and skip the blending.
VECTORIZED void normalRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    inBlocks(count, [=]<class Block>(const Block&, int i) {
        const Opacity opacity = opacityOf<Block::size>(source + i);
        if (opacity == Opacity::Transparent) return;
        Block top = Block::load(source + i);
        if (alpha < 255) top = top.faded(Block::all(alpha));
        // An opaque block at full opacity replaces the target without loading it. Once faded, even
        // an opaque block lets the target through.
        if (alpha < 255 || opacity == Opacity::Mixed) top = top.over(Block::load(target + i));
        top.store(target + i);
    });
}

// Computes top * (1 - below alpha) + below * (1 - top alpha + top) in 16-bit channels. For opaque
// pixels that leaves the product: 128 on 200 gives about 100. In the alpha channel the second
// factor is a full 255, so the same formula yields the usual alpha of one pixel over another. As
// no colour exceeds its alpha, the factors stay within 0 to 255.
void multiplyRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    const U16x8 fade = U16x8::all(int(alpha)), max = U16x8::all(255);
    const auto multiplied = [&](U16x8 top, U16x8 below) {
        top = faded(top, fade);
        return faded(top, max - below.alphas()) + faded(below, max - top.alphas() + top);
    };
    int i = 0;
    for (; i + 2 <= count; i += 2) multiplied(U16x8::load(source + i), U16x8::load(target + i)).store(target + i);
    if (i == count) return;
    // An odd last pixel is paired with an empty one, so that loading two pixels does not read past
    // the row.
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
    // Overlay and hard light share a formula and differ in which side picks the branch. With 0.25
    // below and a source of 0.8, overlay gives 0.4 and hard light 0.7.
    case Blend::Overlay: return below < 0.5f ? 2 * below * source : 1 - 2 * (1 - below) * (1 - source);
    case Blend::HardLight: return source < 0.5f ? 2 * below * source : 1 - 2 * (1 - below) * (1 - source);
    default: return source;
    }
}

// Blends channel by channel in floating point. Skipping a transparent source leaves the target as
// it is and also avoids dividing by its alpha.
template <Blend mode> void separableRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    for (int i = 0; i < count; ++i) {
        const uint32_t top = faded(source[i], alpha), below = target[i];
        const float topAlpha = float(alphaOf(top)) / 255, belowAlpha = float(alphaOf(below)) / 255;
        if (topAlpha == 0) continue;
        const auto channel = [&](uint32_t topChannel, uint32_t belowChannel) {
            const float s = float(topChannel) / 255, d = float(belowChannel) / 255;
            // The blend functions expect straight colour, so both sides are divided by their
            // alpha. A transparent target has no colour to mix, and its term would be multiplied
            // by 0 anyway.
            const float mix = belowAlpha > 0 ? blendChannel<mode>(d / belowAlpha, s / topAlpha) : 0;
            // Each side shows unmixed where the other does not cover, and the mix fills the part
            // that both cover. With both opaque, Difference of 255 on 100 leaves only the mix,
            // 155.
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

VECTORIZED void addRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    if (alpha == 255) {
        const auto* const top = reinterpret_cast<const uint8_t*>(source);
        auto* const below = reinterpret_cast<uint8_t*>(target);
        // At full opacity nothing needs fading, so colour and alpha bytes are added alike and stop
        // at 255: 200 + 100 gives 255. Capping both the same way keeps colours within their alpha.
        for (int i = 0; i < 4 * count; ++i) below[i] = uint8_t(std::min(255, top[i] + below[i]));
        return;
    }
    eachPixel(source, target, count, alpha, [](uint32_t top, uint32_t below) {
        return eachChannel(top, below, [](uint32_t s, uint32_t d) { return std::min(255u, s + d); });
    });
}

void subtractRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    eachPixel(source, target, count, alpha, [](uint32_t top, uint32_t below) {
        const uint32_t color = eachChannel(top, below, [](uint32_t s, uint32_t d) { return d > s ? d - s : 0; });
        // Alpha is not subtracted but composited as in normal blending. The colours can only fall,
        // so they still fit within it.
        return (color & 0xFFFFFF) | (over(top, below) & 0xFF000000);
    });
}

void alphaRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    // Keeps the target's colour and scales it by the source's alpha: 128 leaves about half. A
    // source pixel with an alpha of 0 is passed over and does not clear the target.
    eachPixel(source, target, count, alpha,
              [](uint32_t top, uint32_t below) { return alphaOf(top) ? faded(below, alphaOf(top)) : below; });
}

void eraseRow(const uint32_t* source, uint32_t* target, int count, uint32_t alpha) {
    // The inverse scale: an opaque source pixel clears the target, a transparent one leaves it
    // unchanged.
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
    // Reached only by a value that matches no case.
    return normalRow;
}

VECTORIZED void fillRow(uint32_t* pixels, int count, uint32_t color) {
    inBlocks(count, [=]<class Block>(const Block&, int i) { Block::all(color).store(pixels + i); });
}

VECTORIZED void maskRow(uint32_t* pixels, const uint32_t* mask, int count) {
    inBlocks(count, [=]<class Block>(const Block&, int i) {
        // The shift leaves each mask pixel's alpha as a number from 0 to 255, which serves as the
        // fade factor; the mask's colours have no effect.
        Block::load(pixels + i).faded({Block::load(mask + i).lanes >> 24}).store(pixels + i);
    });
}

VECTORIZED void transformRow(uint32_t* pixels, int count, const ColorTransform& by) {
    // A change of alpha alters what the colours must be scaled by, so these pixels take the slower
    // way through straight colour and back.
    if (by.alphaFactor != 1 || by.alphaOffset != 0) {
        for (int i = 0; i < count; ++i) pixels[i] = premultiplied(transformed(straight(pixels[i]), by));
        return;
    }
    inBlocks(count, [pixels, by]<class Block>(const Block&,
                                              int i) { // Alpha is unchanged, so colours stay premultiplied.
        using Ints = typename VectorOf<int32_t, Block::size>::Type;
        using Floats = typename VectorOf<float, Block::size>::Type;
        const Block source = Block::load(pixels + i);
        // Offsets are meant for straight colour, so they are scaled by `part`, the pixel's alpha
        // from 0 to 1, while the factors apply to premultiplied colour directly.
        const Floats alpha = __builtin_convertvector(Ints(source.lanes >> 24), Floats), part = alpha / 255;
        Block result{source.lanes & 0xFF000000};
        const auto channel = [&](int shift, float factor, float offset) {
            Floats value = __builtin_convertvector(Ints(source.lanes >> shift & 255), Floats) * factor + offset * part;
            // The upper limit is the alpha, not 255, which keeps the pixel premultiplied. With
            // alpha 128, a channel of 100 and an offset of 100 come to about 150 and are cut to
            // 128.
            value = alpha < value ? alpha : value;
            value = value > 0 ? value : 0;
            result.lanes |= typename Block::Lanes(__builtin_convertvector(value + 0.5f, Ints)) << shift;
        };
        channel(16, by.redFactor, by.redOffset);
        channel(8, by.greenFactor, by.greenOffset);
        channel(0, by.blueFactor, by.blueOffset);
        result.store(pixels + i);
    });
}

} // namespace platform
