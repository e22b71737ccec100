#pragma once
// Arithmetic on several premultiplied pixels at once, written with the compiler's portable vector types. It gives
// exactly the results of pixelMath.h.
//
//     VECTORIZED void fadeRow(uint32_t* row, int count, uint32_t alpha) {
//         inBlocks(count, [&]<class Block>(Block, int i) { Block::load(row + i).faded(Block::all(alpha)).store(row +
//         i); });
//     }

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <utility>

// Compiles a function, with all that it calls, a second time for processors with 256-bit vectors. The loader picks one.
#if defined(__x86_64__) && !defined(__clang__) && !defined(__SANITIZE_THREAD__)
#define VECTORIZED [[gnu::target_clones("avx2", "default"), gnu::flatten]]
#else
#define VECTORIZED
#endif

namespace platform {

template <class T, int count> struct VectorOf { using Type [[gnu::vector_size(sizeof(T) * count)]] = T; };

template <int count> struct PixelBlock {
    static constexpr int size = count;
    using Lanes = typename VectorOf<uint32_t, count>::Type;
    using HalfLanes = typename VectorOf<uint16_t, 2 * count>::Type;

    // The channels widened to 16 bits, so that each can be multiplied by a weight of up to 256.
    struct Channels {
        HalfLanes blueRed, greenAlpha;

        Channels operator+(const Channels& b) const { return {blueRed + b.blueRed, greenAlpha + b.greenAlpha}; }
        Channels operator*(const PixelBlock& weights) const {
            const auto both = HalfLanes(weights.lanes | weights.lanes << 16);
            return {blueRed * both, greenAlpha * both};
        }
        // Both divisions round to the nearest.
        PixelBlock dividedBy256() const { return {Lanes((blueRed + 128) >> 8 | ((greenAlpha + 128) & 0xFF00))}; }
        PixelBlock dividedBy255() const {
            return (*this + Channels{(blueRed + 128) >> 8, (greenAlpha + 128) >> 8}).dividedBy256();
        }
    };

    Lanes lanes; // A pixel in each, or a weight for each pixel.

    static PixelBlock all(uint32_t value) { return {Lanes{} + value}; }
    static PixelBlock load(const uint32_t* pixels) {
        PixelBlock block;
        std::memcpy(&block.lanes, pixels, sizeof(Lanes));
        return block;
    }
    static PixelBlock indices() { // 0, 1, 2 and so on.
        static constexpr uint32_t numbers[] = {0, 1, 2, 3, 4, 5, 6, 7};
        return load(numbers);
    }
    // Returns the pixels at `offset` from each address, and their right neighbours. One load fetches both.
    static std::pair<PixelBlock, PixelBlock> gatherPairs(const uint32_t* const (&addresses)[count], ptrdiff_t offset) {
        const auto pairAt = [&](size_t i) {
            uint64_t pair;
            std::memcpy(&pair, addresses[i] + offset, sizeof pair);
            return pair;
        };
        if constexpr (count == 1) return {load(addresses[0] + offset), load(addresses[0] + offset + 1)};
        else return [&]<size_t... i>(std::index_sequence<i...>)->std::pair<PixelBlock, PixelBlock> {
                using Pairs = typename VectorOf<uint64_t, count / 2>::Type;
                const auto front = Lanes(Pairs{pairAt(i)...}), back = Lanes(Pairs{pairAt(count / 2 + i)...});
                return {{__builtin_shufflevector(front, back, (2 * i)..., (count + 2 * i)...)},
                        {__builtin_shufflevector(front, back, (2 * i + 1)..., (count + 2 * i + 1)...)}};
            }
        (std::make_index_sequence<count / 2>());
    }
    void store(uint32_t* pixels) const { std::memcpy(pixels, &lanes, sizeof(Lanes)); }

    Channels channels() const { return {HalfLanes(lanes) & 0xFF, HalfLanes(lanes) >> 8}; }
    PixelBlock faded(const PixelBlock& alphas) const { return (channels() * alphas).dividedBy255(); }
    PixelBlock over(const PixelBlock& below) const { return {lanes + below.faded({~lanes >> 24}).lanes}; }
};

// Covers `count` pixels with blocks, the largest first. `visit` receives a block, for its type, and its first index.
template <class Visitor> void inBlocks(int count, Visitor visit) {
    int i = 0;
    for (; i + 8 <= count; i += 8) visit(PixelBlock<8>{}, i);
    if (i + 4 <= count) visit(PixelBlock<4>{}, i), i += 4;
    if (i + 2 <= count) visit(PixelBlock<2>{}, i), i += 2;
    if (i < count) visit(PixelBlock<1>{}, i);
}

} // namespace platform
