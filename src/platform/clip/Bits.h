#pragma once
// The numbers and small records of a clip file, which are packed bit by bit.

#include "platform/base/geometry.h"
#include "platform/paint/color.h"

#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>

namespace platform {

// Why a file gives no clip.
struct Damage {
    std::string reason;
};

// A part of an unpacked clip file, read from front to back. Whoever reads past its end ends in a Damage. Whole
// bytes begin on a byte, whatever bits were left of the one before.
class Bits {
public:
    static constexpr int spare = 8; // so many more bytes must be readable behind the whole file

    Bits() = default;
    Bits(const uint8_t* data, size_t size) : data_(data), end_(size * 8) {}

    uint32_t bits(int count) { // up to 32
        if (count == 0) return 0;
        if (end_ - at_ < static_cast<size_t>(count)) cutOff();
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
    uint32_t shortNumber(); // of 1 to 5 bytes
    int16_t signedWord() { return static_cast<int16_t>(word()); }
    double fixed() { return static_cast<int32_t>(number()) / 65536.0; }
    double shortFixed() { return signedWord() / 256.0; }
    float real() { // 0 for what is not finite
        const float value = std::bit_cast<float>(number());
        return std::isfinite(value) ? value : 0;
    }
    std::string text();             // up to a zero byte
    std::string text(size_t bytes); // of that length, or shorter when a zero byte comes first

    Color rgb();
    Color rgba();
    Rectangle rectangle(); // in design units, as are all lengths below
    Matrix matrix();
    ColorTransform colorTransform(bool alpha);

    size_t left() const { return (end_ - at_) / 8; }
    std::span<const uint8_t> rest() { return take(left()); }
    std::span<const uint8_t> take(size_t bytes);
    Bits part(size_t bytes) { // and goes on behind it
        const auto taken = take(bytes);
        return {taken.data(), taken.size()};
    }

private:
    [[noreturn]] static void cutOff();

    const uint8_t* data_ = nullptr;
    size_t at_ = 0, end_ = 0; // in bits
};

constexpr double twentieth = 1 / 20.0; // lengths in the file are twentieths of a design unit

} // namespace platform
