/*
 * Checks the decoding of png, jpg and gif files that are made in memory, so that the exact pixels
 * are known. The same files are then damaged, cut short or held against a tiny size limit, and
 * each time decoding must fail with a message.
 */
#include "platform/paint/picture.h"

#include "support/pictures.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
// Gives a view without copying, so the string must outlive it; a temporary lasts until the end of
// the full expression, which suffices for a call.
std::span<const uint8_t> bytesOf(const std::string& file) {
    return {reinterpret_cast<const uint8_t*>(file.data()), file.size()};
}

// Interlaced rows of one colour each, at (1, 1) on a canvas of 4 × 7; colour 0 is transparent.
std::string gifFile() {
    std::string file;
    int error;
    GifFileType* gif = EGifOpen(
        &file,
        [](GifFileType* gif, const GifByteType* bytes, int count) {
            // The address of the string given to EGifOpen comes back as UserData. Returning the
            // full count tells the library that the write succeeded.
            static_cast<std::string*>(gif->UserData)->append(reinterpret_cast<const char*>(bytes), count);
            return count;
        },
        &error);
    const GifColorType colors[] = {{0, 0, 0}, {1, 1, 1}, {2, 2, 2}, {3, 3, 3},
                                   {4, 4, 4}, {5, 5, 5}, {6, 6, 6}, {7, 7, 7}};
    ColorMapObject* map = GifMakeMapObject(8, colors);
    EGifPutScreenDesc(gif, 4, 7, 3, 0, map);
    // Names colour 0 as the transparent one. The extension applies to the image that follows, so
    // it has to be written before the image description.
    const GraphicsControlBlock control{0, false, 0, 0};
    GifByteType block[4];
    EGifGCBToExtension(&control, block);
    EGifPutExtension(gif, GRAPHICS_EXT_FUNC_CODE, 4, block);
    EGifPutImageDesc(gif, 1, 1, 2, 6, true, nullptr);
    // Interlacing stores rows 0 and 4 first, then 2, then the odd ones. The colour index equals
    // the row, so a wrong order shows in the decoded column.
    for (int y : {0, 4, 2, 1, 3, 5}) {
        GifPixelType row[] = {static_cast<GifPixelType>(y), static_cast<GifPixelType>(y)};
        EGifPutLine(gif, row, 2);
    }
    GifFreeMapObject(map);
    EGifCloseFile(gif, &error);
    return file;
}
} // namespace

TEST_CASE("png, jpg and gif are decoded to premultiplied pixels") {
    std::string error;
    const std::string png = pngFile(2, 1, {0xFF102030, 0x80FF0000}), jpg = jpegFile(20, 9, 0x606060), gif = gifFile();

    auto pixels = decodePicture(bytesOf(png), error);
    REQUIRE(pixels);
    CHECK(pixels->data == std::vector<uint32_t>{0xFF102030, 0x80800000});

    pixels = decodePicture(bytesOf(jpg), error);
    REQUIRE(pixels);
    CHECK((pixels->width == 20 && pixels->height == 9));
    CHECK(pixels->data == std::vector<uint32_t>(20 * 9, 0xFF606060));

    pixels = decodePicture(bytesOf(gif), error);
    REQUIRE(pixels);
    CHECK((pixels->width == 4 && pixels->height == 7));
    std::vector<uint32_t> column;
    for (int y = 0; y < 7; ++y) column.push_back(pixels->row(y)[2]);
    // The canvas row 0 lies outside the image and row 1 holds its transparent first row, hence two
    // zeros before the colours 1 to 5.
    CHECK(column == std::vector<uint32_t>{0, 0, 0xFF010101, 0xFF020202, 0xFF030303, 0xFF040404, 0xFF050505});

    std::string greedy = png; // Its first chunk after the header claims two gigabytes.
    // The signature takes 8 bytes and the header chunk 25, so byte 33 is the highest of the next
    // chunk's length.
    greedy[33] = '\x7f';
    CHECK(!decodePicture(bytesOf(greedy), error));
    CHECK(error.find("cut off") != std::string::npos);

    for (const std::string& file : {png, jpg, gif}) {
        error.clear();
        CHECK(!decodePicture(bytesOf(file), error, 1));
        CHECK(error.find("refused") != std::string::npos);
        for (size_t length : {size_t{0}, size_t{5}, file.size() / 2, file.size() - 16}) {
            CAPTURE(length);
            // Without clearing, the message of an earlier failure would satisfy the check below.
            error.clear();
            CHECK(!decodePicture(bytesOf(file.substr(0, length)), error));
            CHECK(!error.empty());
        }
    }
}
