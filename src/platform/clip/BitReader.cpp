/*
 * Decodes the composite records of a clip file, such as strings, colors, rectangles and matrices,
 * from the header's bit-level reads. Records start on a byte boundary and then run on bit by bit.
 * The bounds checks in bits() and take() end a read past the end with MalformedClip, so these
 * methods can decode without checking each field.
 */
#include "platform/clip/BitReader.h"

#include "platform/text/utf8.h"

namespace platform {

namespace {
// Old versions of the format store text as Latin-1.
std::string asUtf8(std::string_view text) {
    if (isUtf8(text)) return std::string(text);
    std::u32string letters;
    // Latin-1 codes equal the first 256 Unicode code points, so byte 0xE9 becomes U+00E9. The cast
    // keeps a signed char from turning it into a huge value.
    for (const char c : text) letters += static_cast<uint8_t>(c);
    return encodeUtf8(letters);
}
} // namespace

void BitReader::throwTruncated() { throw MalformedClip{"it ends in the middle of a record"}; }

std::span<const uint8_t> BitReader::take(size_t bytes) {
    align();
    if (bytesLeft() < bytes) throwTruncated();
    const uint8_t* begin = data_ + at_ / 8;
    at_ += bytes * 8;
    return {begin, bytes};
}

uint32_t BitReader::varint() {
    uint32_t result = 0;
    // Seven bits per byte, lowest first: 0xAC 0x02 gives 44 + (2 << 7) = 300. A fifth byte ends
    // the number whatever its high bit says.
    for (int shift = 0; shift < 35; shift += 7) {
        const uint32_t part = byte();
        result |= (part & 127) << shift;
        if (part < 128) break;
    }
    return result;
}

std::string BitReader::text() {
    align();
    const uint8_t* begin = data_ + at_ / 8;
    const void* zero = bytesLeft() ? std::memchr(begin, 0, bytesLeft()) : nullptr;
    if (!zero) throwTruncated();
    // Takes the terminator too, so that the next read starts behind it; the line below drops it
    // from the text.
    const auto taken = take(static_cast<const uint8_t*>(zero) - begin + 1);
    return asUtf8({reinterpret_cast<const char*>(taken.data()), taken.size() - 1});
}

std::string BitReader::text(size_t bytes) {
    const auto taken = take(bytes);
    const std::string_view all(reinterpret_cast<const char*>(taken.data()), taken.size());
    return asUtf8(all.substr(0, all.find('\0')));
}

Color BitReader::rgb() {
    align();
    return 0xFF000000 | bits(24);
}

Color BitReader::rgba() {
    align();
    // The file puts alpha last and Color puts it first: 0x11223344 becomes 0x44112233.
    return std::rotr(bits(32), 8);
}

Rectangle BitReader::rectangle() {
    align();
    const int size = static_cast<int>(bits(5));
    // The file stores both horizontal edges before the vertical ones, and these declarators are
    // evaluated in that order.
    const double left = signedBits(size), right = signedBits(size), top = signedBits(size), bottom = signedBits(size);
    return Rectangle::ofEdges(left * unitsPerTwip, top * unitsPerTwip, right * unitsPerTwip, bottom * unitsPerTwip);
}

Matrix BitReader::matrix() {
    align();
    Matrix m;
    if (flag()) {
        const int size = static_cast<int>(bits(5));
        // These are 16.16 fixed-point numbers, so 65536 means 1 and 32768 means 0.5. If the flag
        // is clear, the fields keep Matrix's defaults.
        m.a = signedBits(size) / 65536.0;
        m.d = signedBits(size) / 65536.0;
    }
    if (flag()) {
        const int size = static_cast<int>(bits(5));
        m.b = signedBits(size) / 65536.0;
        m.c = signedBits(size) / 65536.0;
    }
    const int size = static_cast<int>(bits(5));
    m.x = signedBits(size) * unitsPerTwip;
    m.y = signedBits(size) * unitsPerTwip;
    return m;
}

ColorTransform BitReader::colorTransform(bool alpha) {
    align();
    ColorTransform t;
    // The flag for offsets comes first, but the factors' values precede the offsets' values. A
    // stored factor of 256 means 1.
    const bool offsets = flag(), factors = flag();
    const int size = static_cast<int>(bits(4));
    const auto factor = [&] { return static_cast<float>(signedBits(size)) / 256; };
    const auto offset = [&] { return static_cast<float>(signedBits(size)); };
    if (factors) {
        t.redFactor = factor(), t.greenFactor = factor(), t.blueFactor = factor();
        if (alpha) t.alphaFactor = factor();
    }
    if (offsets) {
        t.redOffset = offset(), t.greenOffset = offset(), t.blueOffset = offset();
        if (alpha) t.alphaOffset = offset();
    }
    return t;
}

} // namespace platform
