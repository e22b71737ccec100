/*
 * Decodes bitmap tags into premultiplied 32-bit pixels and charges their memory to the library.
 * readPicture() chooses by tag: zlib bitmaps go to readLossless(), the others to readJpeg(). One
 * JPEG kind first has the library's shared tables put in front of it, and the kinds with a
 * separate alpha plane get it from setAlpha() afterwards. Bad data is reported by throwing
 * MalformedClip.
 */
#include "platform/clip/pictures.h"

#include "platform/clip/ClipLibrary.h"
#include "platform/clip/unpack.h"
#include "platform/paint/picture.h"

#include <algorithm>
#include <array>

namespace platform {

namespace {
using Bytes = std::span<const uint8_t>;

std::shared_ptr<Pixels> emptyPicture(int width, int height, ClipLibrary& library) {
    const size_t count = static_cast<size_t>(width) * height;
    if (!count || count > Pixels::maxArea) throw MalformedClip{"a picture has a size that is refused"};
    // Size check and charge come before the allocation, because a header of a few bytes can claim
    // 65535 by 65535 pixels.
    library.charge(count * 4);
    return std::make_shared<Pixels>(width, height);
}

// Premultiplied colours can't be brighter than their alpha; some files hold brighter ones.
uint32_t premultiplied(uint32_t alpha, uint32_t red, uint32_t green, uint32_t blue) {
    // With an alpha of 128, a red of 200 becomes 128. Alpha takes the top byte, then red, green
    // and blue.
    return alpha << 24 | std::min(alpha, red) << 16 | std::min(alpha, green) << 8 | std::min(alpha, blue);
}

// --- Lossless bitmaps: a palette, or 15, 24 or 32 bits per pixel, compressed with zlib

std::shared_ptr<Pixels> readLossless(BitReader in, bool alpha, ClipLibrary& library) {
    enum { Palette = 3, FifteenBits = 4, Full = 5 };
    const int kind = in.byte();
    const int width = in.word(), height = in.word();
    if (kind < Palette || kind > Full) throw MalformedClip{"a picture of an unknown kind"};
    const size_t colorSize = alpha ? 4 : 3;
    // The byte is one less than the number of colours, so 255 means 256. It is present only with a
    // palette and must not be read for the other kinds.
    const size_t colors = kind == Palette ? in.byte() + 1 : 0;

    const size_t pixelSize = kind == Palette ? 1 : kind == FifteenBits ? 2 : 4;
    // Rows are padded to a multiple of four bytes: five pixels of two bytes take 10, stored as 12.
    const size_t rowSize = (width * pixelSize + 3) / 4 * 4;
    const size_t size = colors * colorSize + rowSize * height;
    // Done before unpacking, so a refused size costs no inflating.
    const auto pixels = emptyPicture(width, height, library);
    const auto data = inflateZlib(in.rest(), size);
    if (data.size() < size) throw MalformedClip{"a picture is cut off"};

    const uint8_t* from = data.data();
    // Has all 256 entries, so a pixel whose index is beyond the stored colours becomes transparent
    // instead of reading past the palette.
    std::array<uint32_t, 256> palette{};
    for (size_t i = 0; i < colors; ++i, from += colorSize)
        palette[i] = premultiplied(alpha ? from[3] : 255, from[0], from[1], from[2]);
    for (int y = 0; y < height; ++y, from += rowSize) {
        uint32_t* to = pixels->row(y);
        if (kind == Palette)
            for (int x = 0; x < width; ++x) to[x] = palette[from[x]];
        else if (kind == Full)
            for (int x = 0; x < width; ++x) {
                const uint8_t* p = from + 4 * x;
                to[x] = premultiplied(alpha ? p[0] : 255, p[1], p[2], p[3]);
            }
        else
            for (int x = 0; x < width; ++x) {
                // The high byte comes first, with red in the upper bits and blue in the lowest
                // five. Widening maps 31 to 255 and 16 to 131.
                const uint32_t p = from[2 * x] << 8 | from[2 * x + 1];
                const auto wide = [](uint32_t five) { return (five & 31) * 255 / 31; };
                to[x] = premultiplied(255, wide(p >> 10), wide(p >> 5), wide(p));
            }
    }
    return pixels;
}

// --- JPEG tags, which may also hold a PNG or GIF

// Some files begin with an end-of-image marker or with two start markers.
Bytes withoutStrayMarkers(Bytes jpeg) {
    // The length is tested first, so data that is too short has no marker and the loop below ends.
    const auto marker = [&](size_t at, uint8_t kind) {
        return jpeg.size() >= at + 2 && jpeg[at] == 0xFF && jpeg[at + 1] == kind;
    };
    // Of two start markers the first is dropped and the second stays, as a picture has to begin
    // with one.
    constexpr uint8_t begin = 0xD8, end = 0xD9;
    while (marker(0, end) || (marker(0, begin) && marker(2, begin))) jpeg = jpeg.subspan(2);
    return jpeg;
}

std::shared_ptr<Pixels> readJpeg(Bytes data, ClipLibrary& library) {
    std::string error;
    // A pixel takes four bytes, so a quarter of the remaining budget is the most that may be
    // decoded. The decoder gets this limit because the dimensions are only found there; the real
    // size is charged afterwards.
    const auto most = static_cast<int64_t>(library.remainingBudget() / 4);
    auto pixels = decodePicture(withoutStrayMarkers(data), error, std::min(most, Pixels::maxArea));
    if (!pixels) throw MalformedClip{error};
    library.charge(pixels->data.size() * 4);
    return pixels;
}

std::shared_ptr<Pixels> readJpegWithTables(BitReader in, ClipLibrary& library) {
    const Bytes tables = withoutStrayMarkers(library.jpegTables().rest()), picture = withoutStrayMarkers(in.rest());
    // The decoder takes one contiguous span, so both parts are copied, tables first because the
    // picture data depends on them.
    std::vector<uint8_t> both(tables.begin(), tables.end());
    both.insert(both.end(), picture.begin(), picture.end());
    return readJpeg(both, library);
}

// The colours are premultiplied, but JPEG noise can exceed the alpha and is clamped.
void setAlpha(Pixels& pixels, Bytes packed) {
    // There is one alpha byte per pixel. The loop below runs over the alphas, so it relies on
    // getting no more of them than the size passed here.
    const auto alphas = inflateZlib(packed, pixels.data.size());
    if (alphas.size() < pixels.data.size()) throw MalformedClip{"the alpha of a picture is cut off"};
    for (size_t i = 0; i < alphas.size(); ++i) {
        const uint32_t p = pixels.data[i];
        pixels.data[i] = premultiplied(alphas[i], redOf(p), greenOf(p), blueOf(p));
    }
}
} // namespace

std::shared_ptr<const Pixels> readPicture(Tag kind, BitReader in, ClipLibrary& library) {
    if (kind == Tag::Lossless || kind == Tag::Lossless2) return readLossless(in, kind == Tag::Lossless2, library);
    if (kind == Tag::Jpeg) return readJpegWithTables(in, library);
    if (kind == Tag::Jpeg2) return readJpeg(in.rest(), library);

    // The remaining kinds begin with the length of the picture data; whatever follows that data is
    // the compressed alpha plane.
    const uint32_t size = in.number();
    if (kind == Tag::Jpeg4) in.word(); // the deblocking strength
    const Bytes data = in.take(size), alpha = in.rest();
    const auto pixels = readJpeg(data, library);
    // JPEG data starts with 0xFF, while PNG and GIF start with other bytes and don't take the
    // separate alpha.
    const bool isJpeg = data[0] == 0xFF;
    if (isJpeg && !alpha.empty()) setAlpha(*pixels, alpha);
    return pixels;
}

} // namespace platform
