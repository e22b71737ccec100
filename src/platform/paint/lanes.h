/*
 * Spreads the four bytes of a pixel over four 32-bit lanes, so that many pixels can be added up
 * and taken away again before the result is packed. A caller builds a Four from a pixel, keeps
 * running sums with += and -=, and turns two weighted sums into one pixel with mix. Both builds
 * put the pixel's lowest byte in lane 0, and mix relies on that order to put the channels back.
 */
#pragma once
// Several numbers in one register. With SSE2 written out, elsewhere in plain code with the same results.

#include <cstddef>
#include <cstdint>

#if defined(__SSE2__)
#include <emmintrin.h>
#endif

namespace platform {

// The four channels of a pixel.
struct Four {
#if defined(__SSE2__)
    __m128i v = _mm_setzero_si128();

    Four() = default;
    Four(__m128i lanes) : v(lanes) {}
    explicit Four(uint32_t pixel) {
        const __m128i zero = _mm_setzero_si128();
        // Interleaving with zeros twice widens bytes to 16 and then 32 bits: 0x80FF4020 becomes
        // the lanes 0x20, 0x40, 0xFF, 0x80.
        v = _mm_unpacklo_epi16(_mm_unpacklo_epi8(_mm_cvtsi32_si128(int(pixel)), zero), zero);
    }
    Four& operator+=(Four b) { return v = _mm_add_epi32(v, b.v), *this; }
    Four& operator-=(Four b) { return v = _mm_sub_epi32(v, b.v), *this; }

    // a × b + c × d as a pixel, rounded.
    static uint32_t mix(Four a, float b, Four c, float d) {
        const __m128 sum = _mm_add_ps(_mm_mul_ps(_mm_cvtepi32_ps(a.v), _mm_set1_ps(b)),
                                      _mm_mul_ps(_mm_cvtepi32_ps(c.v), _mm_set1_ps(d)));
        // The conversion cuts off the fraction, so 0.5 is added first: 12.6 becomes 13.1 and then
        // 13.
        const __m128i whole = _mm_cvttps_epi32(_mm_add_ps(sum, _mm_set1_ps(0.5f)));
        const __m128i words = _mm_packs_epi32(whole, whole);
        return uint32_t(_mm_cvtsi128_si32(_mm_packus_epi16(words, words)));
    }
#else
    int32_t v[4] = {};

    Four() = default;
    explicit Four(uint32_t pixel) {
        for (int i = 0; i < 4; ++i) v[i] = pixel >> 8 * i & 255;
    }
    Four& operator+=(const Four& b) {
        for (int i = 0; i < 4; ++i) v[i] += b.v[i];
        return *this;
    }
    Four& operator-=(const Four& b) {
        for (int i = 0; i < 4; ++i) v[i] -= b.v[i];
        return *this;
    }
    static uint32_t mix(const Four& a, float b, const Four& c, float d) {
        uint32_t pixel = 0;
        for (int i = 0; i < 4; ++i) {
            const int sum = int(float(a.v[i]) * b + float(c.v[i]) * d + 0.5f);
            // Without the cap a sum of 256 would spill into the next channel's byte.
            pixel |= uint32_t(sum < 255 ? sum : 255) << 8 * i;
        }
        return pixel;
    }
#endif
    friend Four operator+(Four a, Four b) { return a += b; }
};

} // namespace platform
