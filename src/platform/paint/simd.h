/*
 * Provides two vector types for different jobs. I32x4 has wide lanes for running sums over many
 * pixels, which mix weights and packs; U16x8 holds two pixels with just enough room to multiply an
 * 8-bit channel by a weight up to 256. The functions faded and interpolate use only U16x8's
 * operations, so one version serves both builds. Lanes follow a pixel's bytes from the lowest up,
 * which puts alpha in lane 3 and, for the second pixel, lane 7.
 */
#pragma once
// Small SIMD vectors for pixel arithmetic: SSE2 intrinsics, with a scalar fallback that gives identical results.

#include <cstddef>
#include <cstdint>

#if defined(__SSE2__)
#include <emmintrin.h>
#endif

namespace platform {

// The four channels of one pixel, 32 bits each.
struct I32x4 {
#if defined(__SSE2__)
    __m128i v = _mm_setzero_si128();

    I32x4() = default;
    I32x4(__m128i lanes) : v(lanes) {}
    explicit I32x4(uint32_t pixel) {
        const __m128i zero = _mm_setzero_si128();
        v = _mm_unpacklo_epi16(_mm_unpacklo_epi8(_mm_cvtsi32_si128(int(pixel)), zero), zero);
    }
    // A lane has room for the sum of more than eight million channels of 255.
    I32x4& operator+=(I32x4 b) { return v = _mm_add_epi32(v, b.v), *this; }
    I32x4& operator-=(I32x4 b) { return v = _mm_sub_epi32(v, b.v), *this; }

    // Returns a × b + c × d, rounded and packed into a pixel.
    static uint32_t mix(I32x4 a, float b, I32x4 c, float d) {
        const __m128 sum = _mm_add_ps(_mm_mul_ps(_mm_cvtepi32_ps(a.v), _mm_set1_ps(b)),
                                      _mm_mul_ps(_mm_cvtepi32_ps(c.v), _mm_set1_ps(d)));
        // The conversion truncates, so adding 0.5 rounds sums of 0 and above to the nearest.
        const __m128i rounded = _mm_cvttps_epi32(_mm_add_ps(sum, _mm_set1_ps(0.5f)));
        // Both packing steps saturate, so a lane of 300 ends as 255 instead of wrapping to 44.
        const __m128i words = _mm_packs_epi32(rounded, rounded);
        return uint32_t(_mm_cvtsi128_si32(_mm_packus_epi16(words, words)));
    }
#else
    int32_t v[4] = {};

    I32x4() = default;
    explicit I32x4(uint32_t pixel) {
        for (int i = 0; i < 4; ++i) v[i] = pixel >> 8 * i & 255;
    }
    I32x4& operator+=(const I32x4& b) {
        for (int i = 0; i < 4; ++i) v[i] += b.v[i];
        return *this;
    }
    I32x4& operator-=(const I32x4& b) {
        for (int i = 0; i < 4; ++i) v[i] -= b.v[i];
        return *this;
    }
    static uint32_t mix(const I32x4& a, float b, const I32x4& c, float d) {
        uint32_t pixel = 0;
        for (int i = 0; i < 4; ++i) {
            const int sum = int(float(a.v[i]) * b + float(c.v[i]) * d + 0.5f);
            // Capped because a larger value would run into the next channel's bits.
            pixel |= uint32_t(sum < 255 ? sum : 255) << 8 * i;
        }
        return pixel;
    }
#endif
    friend I32x4 operator+(I32x4 a, I32x4 b) { return a += b; }
};

// The channels of two pixels, 16 bits each.
struct U16x8 {
#if defined(__SSE2__)
    __m128i v;

    static U16x8 all(int value) { return {_mm_set1_epi16(short(value))}; }
    // Gives each of the two pixels its own factor, as interpolate needs for its left and right
    // columns.
    static U16x8 halves(int first, int second) {
        return {_mm_unpacklo_epi64(_mm_set1_epi16(short(first)), _mm_set1_epi16(short(second)))};
    }
    // Reads two adjacent pixels, so both must exist; no alignment is needed.
    static U16x8 load(const uint32_t* two) {
        const __m128i bytes = _mm_loadl_epi64(reinterpret_cast<const __m128i*>(two));
        return {_mm_unpacklo_epi8(bytes, _mm_setzero_si128())};
    }
    static U16x8 ofPixel(uint32_t pixel) { // The second pixel is 0.
        return {_mm_unpacklo_epi8(_mm_cvtsi32_si128(int(pixel)), _mm_setzero_si128())};
    }
    // Expects lanes of 0 to 255, so that packing merely drops their empty high bytes.
    void store(uint32_t* two) const { _mm_storel_epi64(reinterpret_cast<__m128i*>(two), _mm_packus_epi16(v, v)); }
    uint32_t first() const { return uint32_t(_mm_cvtsi128_si32(_mm_packus_epi16(v, v))); }

    friend U16x8 operator+(U16x8 a, U16x8 b) { return {_mm_add_epi16(a.v, b.v)}; }
    friend U16x8 operator-(U16x8 a, U16x8 b) { return {_mm_sub_epi16(a.v, b.v)}; }
    // Keeps the low 16 bits of each product, which is exact up to 65535; 255 × 256 = 65280 still
    // fits.
    friend U16x8 operator*(U16x8 a, U16x8 b) { return {_mm_mullo_epi16(a.v, b.v)}; }
    U16x8 high() const { return {_mm_srli_epi16(v, 8)}; } // Divides each lane by 256.
    U16x8 second() const { return {_mm_unpackhi_epi64(v, v)}; }
    U16x8 alphas() const { // Broadcasts each pixel's alpha to its four lanes.
        // The selector 0xFF picks lane 3 of a half four times.
        return {_mm_shufflehi_epi16(_mm_shufflelo_epi16(v, 0xFF), 0xFF)};
    }
#else
    uint16_t v[8];

    template <class F> static U16x8 of(F lane) {
        U16x8 result;
        // The cast wraps at 65536, as the 16-bit SSE2 operations do.
        for (int i = 0; i < 8; ++i) result.v[i] = uint16_t(lane(i));
        return result;
    }
    static U16x8 all(int value) {
        return of([=](int) { return value; });
    }
    static U16x8 halves(int first, int second) {
        return of([=](int i) { return i < 4 ? first : second; });
    }
    static U16x8 load(const uint32_t* two) {
        return of([=](int i) { return two[i / 4] >> 8 * (i % 4) & 255; });
    }
    static U16x8 ofPixel(uint32_t pixel) {
        return of([=](int i) { return i < 4 ? pixel >> 8 * i & 255 : 0; });
    }
    uint32_t pixel(int from) const {
        // Lanes must be at most 255, or they would overlap the next channel's byte.
        return uint32_t(v[from]) | uint32_t(v[from + 1]) << 8 | uint32_t(v[from + 2]) << 16 |
               uint32_t(v[from + 3]) << 24;
    }
    void store(uint32_t* two) const { two[0] = pixel(0), two[1] = pixel(4); }
    uint32_t first() const { return pixel(0); }

    friend U16x8 operator+(const U16x8& a, const U16x8& b) {
        return of([&](int i) { return a.v[i] + b.v[i]; });
    }
    friend U16x8 operator-(const U16x8& a, const U16x8& b) {
        return of([&](int i) { return a.v[i] - b.v[i]; });
    }
    friend U16x8 operator*(const U16x8& a, const U16x8& b) {
        // Without the cast both factors would become int, and a product such as 65535 × 65535
        // would overflow it.
        return of([&](int i) { return uint32_t(a.v[i]) * b.v[i]; });
    }
    U16x8 high() const {
        return of([this](int i) { return v[i] >> 8; });
    }
    U16x8 second() const {
        // Lanes 4 to 7 fill both halves, as the SSE2 unpacking does.
        return of([this](int i) { return v[4 + i % 4]; });
    }
    U16x8 alphas() const {
        // i | 3 is 3 for lanes 0 to 3 and 7 for lanes 4 to 7.
        return of([this](int i) { return v[i | 3]; });
    }
#endif
};

// Multiplies each channel by alpha / 255, rounded.
inline U16x8 faded(U16x8 pixels, U16x8 alpha) {
    // Replaces a division by 255 with shifts. For 200 × 128 the product is 25728 with the 128
    // added; adding its high byte, 100, gives 25828, whose high byte is 100. The largest case, 255
    // × 255, reaches 65153 + 254 = 65407, so the lanes don't overflow.
    const U16x8 product = pixels * alpha + U16x8::all(128);
    return (product + product.high()).high();
}

// Interpolates a block of 2 × 2 pixels bilinearly, by fractions in 256ths. The result is the first pixel.
inline U16x8 interpolate(const uint32_t* top, const uint32_t* bottom, int fractionX, int fractionY) {
    // Half of 256, added before each division so that it rounds to the nearest.
    const U16x8 half = U16x8::all(128);
    // Blends the rows first, leaving a left and a right pixel. Fractions must be 0 to 256, so the
    // two weights add up to 256 and a lane stays within 65408.
    const U16x8 columns =
        (U16x8::load(top) * U16x8::all(256 - fractionY) + U16x8::load(bottom) * U16x8::all(fractionY) + half).high();
    const U16x8 weighted = columns * U16x8::halves(256 - fractionX, fractionX);
    // Adds the right pixel to the left. With fractionX 64, channels 100 and 200 give 19200 + 12800
    // + 128 = 32128, and so 125. Only the first pixel is meaningful, since the second half adds
    // the right pixel to itself.
    return (weighted + weighted.second() + half).high();
}

} // namespace platform
