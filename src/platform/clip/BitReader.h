#pragma once
// Reads the bit-packed numbers and small records of a clip file.

#include "platform/base/geometry.h"
#include "platform/paint/color.h"

#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>

namespace platform {

// The exception that the clip parser throws for a malformed file. readClip() catches it.
struct MalformedClip {
    std::string reason;
};

// A bounds-checked cursor over part of a decompressed clip file. Reading past the end throws MalformedClip. Bit fields
// are read most significant bit first; byte-sized reads first skip to the next byte boundary.
class BitReader {
public:
    // The buffer must have this many readable bytes after its end, because bits() loads eight at a time.
    static constexpr int padding = 8;

    BitReader() = default;
    BitReader(const uint8_t* data, size_t size) : data_(data), end_(size * 8) {}

    uint32_t bits(int count) { // Reads at most 32 bits.
        if (count == 0) return 0;
        if (end_ - at_ < static_cast<size_t>(count)) throwTruncated();
        uint64_t eight;
        std::memcpy(&eight, data_ + at_ / 8, 8);
        if constexpr (std::endian::native == std::endian::little) eight = __builtin_bswap64(eight);
        eight <<= at_ % 8;
        at_ += count;
        return static_cast<uint32_t>(eight >> (64 - count));
    }
    int32_t signedBits(int count) {
        if (count == 0) return 0;
        const int unused = 32 - count;
        return static_cast<int32_t>(bits(count) << unused) >> unused;
    }
    bool flag() { return bits(1) != 0; }

    void align() { at_ = (at_ + 7) / 8 * 8; }
    uint8_t byte() {
        align();
        return static_cast<uint8_t>(bits(8));
    }
    uint16_t word() {
        align();
        const uint32_t two = bits(16);
        return static_cast<uint16_t>(two >> 8 | two << 8);
    }
    uint32_t number() {
        align();
        return __builtin_bswap32(bits(32));
    }
    uint32_t varint(); // Reads a variable-length integer of 1 to 5 bytes.
    int16_t signedWord() { return static_cast<int16_t>(word()); }
    double fixed() { return static_cast<int32_t>(number()) / 65536.0; }
    double shortFixed() { return signedWord() / 256.0; }
    float real() { // Returns 0 for infinity and NaN.
        const float value = std::bit_cast<float>(number());
        return std::isfinite(value) ? value : 0;
    }
    std::string text();             // Reads a null-terminated string.
    std::string text(size_t bytes); // Reads a fixed-size field, cut at its first null byte.

    Color rgb();
    Color rgba();
    Rectangle rectangle(); // Rectangles and translations are converted to design units.
    Matrix matrix();
    ColorTransform colorTransform(bool withAlpha);

    [[nodiscard]] size_t bytesLeft() const { return (end_ - at_) / 8; }
    std::span<const uint8_t> rest() { return take(bytesLeft()); }
    std::span<const uint8_t> take(size_t bytes);
    BitReader part(size_t bytes) { // Returns a reader for the next bytes and skips them.
        const auto taken = take(bytes);
        return {taken.data(), taken.size()};
    }

private:
    [[noreturn]] static void throwTruncated();

    const uint8_t* data_ = nullptr;
    size_t at_ = 0, end_ = 0; // Both count bits.
};

constexpr double unitsPerTwip = 1 / 20.0; // The file measures lengths in twips, twentieths of a design unit.

} // namespace platform
