/*
 * Decodes small pictures from hand-made tags and compares their pixels, which are 32-bit values
 * with alpha on top and colours already multiplied by it. The helpers define each picture as
 * character 1, the one that readPart() returns.
 */
#include "reading.h"

using namespace platform;

namespace {
std::vector<uint32_t> pixelsOf(const std::string& tags) {
    return std::get<PictureDefinition>(readPart(tags)->content).pixels->data;
}

std::string lossless(Tag kind, int form, int width, int height, const std::string& data, int colors = 0) {
    return losslessPicture(kind, 1, form, width, height, data, colors);
}

std::string picture(Tag kind, std::initializer_list<std::string> parts) { return pictureTag(kind, 1, parts); }

// Takes ints because a list of chars would refuse values above 0x7F as narrowing.
std::string bytes(std::initializer_list<int> values) { return {values.begin(), values.end()}; }
} // namespace

// Form 3 starts with its palette, here 9 8 7 and 1 2 3, followed by an index for each pixel. The
// first row has index 1, hence 0xFF010203.
TEST_CASE("lossless bitmaps are decoded") {
    using Pixel = std::vector<uint32_t>;
    // Two rows of one pixel, each filled up to four bytes.
    CHECK(pixelsOf(lossless(Tag::Lossless, 3, 1, 2, bytes({9, 8, 7, 1, 2, 3, 1, 0, 0, 0, 0, 0, 0, 0}), 2)) ==
          Pixel{0xFF010203, 0xFF090807});
    CHECK(pixelsOf(lossless(Tag::Lossless2, 3, 1, 1, bytes({9, 8, 7, 64, 0, 0, 0, 0}), 1)) == Pixel{0x40090807});
    // Five bits for each colour: 0x7C00 is full red and 0x001F full blue.
    CHECK(pixelsOf(lossless(Tag::Lossless, 4, 1, 2, bytes({0x7C, 0x00, 0, 0, 0x00, 0x1F, 0, 0}))) ==
          Pixel{0xFFFF0000, 0xFF0000FF});
    CHECK(pixelsOf(lossless(Tag::Lossless, 5, 1, 1, bytes({0, 1, 2, 3}))) == Pixel{0xFF010203});
    // Brighter than its alpha allows.
    CHECK(pixelsOf(lossless(Tag::Lossless2, 5, 2, 1, bytes({0x40, 1, 2, 3, 0x40, 0xFF, 0, 0}))) ==
          Pixel{0x40010203, 0x40400000});
}

TEST_CASE("JPEG bitmaps are decoded in every variant of the tag") {
    const std::string whole = jpegFile(16, 8, 0x606060), stray = "\xFF\xD9\xFF\xD8", tables = jpegTables();
    const std::vector<uint32_t> color(16 * 8, 0xFF606060);
    BitWriter shared;
    shared.raw(tables);
    CHECK(pixelsOf(tag(Tag::JpegTables, shared) + picture(Tag::Jpeg, {jpegFile(16, 8, 0x606060, false)})) == color);
    CHECK(pixelsOf(picture(Tag::Jpeg, {whole})) == color);
    CHECK(pixelsOf(picture(Tag::Jpeg2, {stray, whole})) == color);
    CHECK(pixelsOf(picture(Tag::Jpeg2, {tables, jpegFile(16, 8, 0x606060, false)})) == color);
    // A PNG in a JPEG tag is accepted too. Its red is multiplied by alpha, so 0xFF at alpha 0x80
    // becomes 0x80.
    CHECK(pixelsOf(picture(Tag::Jpeg2, {pngFile(1, 1, {0x80FF0000})})) == std::vector<uint32_t>{0x80800000});

    BitWriter size;
    // The length of the JPEG data tells the reader where the packed alpha begins.
    size.u32(static_cast<uint32_t>(whole.size()));
    const std::string alpha = deflated(std::string(16 * 8, '\x50'));
    // The grey of 0x60 is not scaled but cut to its alpha of 0x50.
    const std::vector<uint32_t> faded(16 * 8, 0x50505050);
    CHECK(pixelsOf(picture(Tag::Jpeg3, {size.data(), whole, alpha})) == faded);
    CHECK(pixelsOf(picture(Tag::Jpeg4, {size.data(), bytes({0, 0}), whole, alpha})) == faded);
}
