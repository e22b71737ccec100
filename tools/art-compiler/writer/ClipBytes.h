#pragma once
#include "platform/base/geometry.h"
#include "platform/clip/Tags.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace platform {

// Lengths in clip files are whole twentieths of a unit.
constexpr int twips = 20;
inline int toTwips(double length) { return static_cast<int>(std::lround(length * twips)); }

// Grows by bytes and by bits, highest bit first. A byte after bits begins at the next whole byte.
class ClipBytes {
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
    void matrix(const Matrix&); // places in units, written as twentieths
    void color(uint32_t argb);
    void tag(Tag, const ClipBytes& body);

    const std::string& data() const { return data_; }

private:
    std::string data_;
    int free_ = 0; // bits of the last byte
};

// How many bits hold all of these as signed numbers.
int signedBits(std::initializer_list<int> values);

} // namespace platform
