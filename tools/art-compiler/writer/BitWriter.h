#pragma once
#include "art-compiler/names.h"
#include "platform/base/geometry.h"
#include "platform/clip/Tags.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace art {

// Clip files measure lengths in whole twips, twentieths of a unit.
constexpr int twips = 20;
inline int toTwips(double length) { return static_cast<int>(std::lround(length * twips)); }

// A growing output buffer for bytes and bit fields, most significant bit first. Byte-sized writes are aligned to the
// next byte boundary.
class BitWriter {
public:
    void u8(uint32_t value) { align(), data_ += static_cast<char>(value); }
    void u16(uint32_t value) { u8(value), u8(value >> 8); }
    void u32(uint32_t value) { u16(value), u16(value >> 16); }
    void fixed(double value) { u32(static_cast<uint32_t>(std::lround(value * 65536))); }
    void fixed8(double value) { u16(static_cast<uint32_t>(std::lround(value * 256))); }
    void real(float value);
    void text(std::string_view value) { raw(value), u8(0); }
    void raw(std::string_view value) { align(), data_ += value; }

    void bits(uint32_t value, int count);
    void align() { free_ = 0; }

    void box(const Bounds&);
    void matrix(const Matrix&); // The translation is given in units and written in twips.
    void color(uint32_t argb);
    void tag(Tag, const BitWriter& body);

    const std::string& data() const { return data_; }

private:
    std::string data_;
    int free_ = 0; // The number of unused bits in the last byte.
};

// Returns the bit width that holds each of the values as a signed number.
int signedBits(std::initializer_list<int> values);

} // namespace art
