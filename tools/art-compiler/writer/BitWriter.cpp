/*
 * Packs numbers, boxes, matrices and tags into the fields of a clip file. bits() serves fields of
 * odd width; box() and matrix() start on a byte boundary, measure their values with signedBits()
 * and write that width in front of them.
 */
#include "art-compiler/writer/BitWriter.h"

#include "platform/paint/color.h"

#include <bit>

namespace art {

// A negative value needs as many bits as its complement, plus the sign: 5 takes 3 + 1 = 4, and so
// does -8, whose complement is 7. Zero takes 1.
int signedBits(std::initializer_list<int> values) {
    int most = 0;
    for (int value : values)
        most = std::max(most, static_cast<int>(std::bit_width(static_cast<uint32_t>(value < 0 ? ~value : value))) + 1);
    return most;
}

void BitWriter::real(float value) { u32(std::bit_cast<uint32_t>(value)); }

void BitWriter::bits(uint32_t value, int count) {
    for (int bit = count - 1; bit >= 0; --bit) {
        if (!free_) data_ += '\0', free_ = 8;
        data_.back() = static_cast<char>(data_.back() | (value >> bit & 1) << --free_);
    }
}

void BitWriter::box(const Bounds& bounds) {
    align();
    int edges[4] = {};
    if (!bounds.empty()) {
        // Edges round outwards, so the box in whole twips doesn't cut into the given one.
        edges[0] = static_cast<int>(std::floor(bounds.left * twips));
        edges[1] = static_cast<int>(std::ceil(bounds.right * twips));
        edges[2] = static_cast<int>(std::floor(bounds.top * twips));
        edges[3] = static_cast<int>(std::ceil(bounds.bottom * twips));
    }
    const int size = signedBits({edges[0], edges[1], edges[2], edges[3]});
    bits(size, 5);
    for (int edge : edges) bits(edge, size);
}

void BitWriter::matrix(const Matrix& m) {
    align();
    auto pair = [this](double first, double second) {
        const int one = static_cast<int>(std::lround(first * 65536)),
                  two = static_cast<int>(std::lround(second * 65536));
        const int size = signedBits({one, two});
        bits(size, 5), bits(one, size), bits(two, size);
    };
    const bool scales = m.a != 1 || m.d != 1, turns = m.b != 0 || m.c != 0;
    bits(scales, 1);
    if (scales) pair(m.a, m.d);
    bits(turns, 1);
    if (turns) pair(m.b, m.c);
    const int x = toTwips(m.x), y = toTwips(m.y), size = x || y ? signedBits({x, y}) : 0;
    bits(size, 5), bits(x, size), bits(y, size);
}

void BitWriter::tag(Tag kind, const BitWriter& body) {
    const size_t size = body.data().size();
    // Sizes up to 62 fit in the low six bits. The value 63 announces a 32-bit size, so a body of
    // exactly 63 bytes needs the long form too.
    u16(static_cast<uint32_t>(kind) << 6 | static_cast<uint32_t>(std::min<size_t>(size, 63)));
    if (size >= 63) u32(static_cast<uint32_t>(size));
    raw(body.data());
}

void BitWriter::color(uint32_t argb) { u8(redOf(argb)), u8(greenOf(argb)), u8(blueOf(argb)), u8(alphaOf(argb)); }

} // namespace art
