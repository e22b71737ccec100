/*
 * Turns the bytes of an image file into premultiplied pixels. The leading bytes choose the
 * decoder, and each decoder learns the size first, has checkSize compare it with the limit, and
 * only then allocates and decodes. Failure gives null and a text in `error`. The C libraries'
 * states are owned by small guards, so they are released on early returns too.
 */
#include "platform/paint/picture.h"

#include "platform/paint/pixelMath.h"

#include <algorithm>
#include <array>
#include <bit>
#include <csetjmp>
#include <cstdio>
#include <cstring>
#include <gif_lib.h>
#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

namespace platform {

namespace {
using Bytes = std::span<const uint8_t>;

// A pixel is one 32-bit integer, so the byte order to ask of the libraries depends on the machine.
constexpr bool littleEndian = std::endian::native == std::endian::little;

// The sides are 64 bits wide so that the product doesn't wrap: 65536 × 65536 would be 0 in 32 bits
// and pass.
bool checkSize(int64_t width, int64_t height, int64_t maxPixels, std::string& error) {
    if (width > 0 && height > 0 && width * height <= maxPixels) return true;
    error = "a picture of " + std::to_string(width) + " × " + std::to_string(height) + " pixels is refused";
    return false;
}

// --- png

// libpng allocates what a chunk claims to hold, so a tiny file could take gigabytes.
bool chunksFit(Bytes file) {
    constexpr size_t signature = 8, header = 8, checksum = 4;
    for (size_t at = signature; at + header <= file.size();) {
        size_t length = 0;
        // Chunk lengths are stored with the highest byte first.
        for (size_t i = 0; i < 4; ++i) length = length << 8 | file[at + i];
        // The loop condition guarantees at + header <= size, so this subtraction can't wrap,
        // whereas adding an untested length to `at` might.
        if (length > file.size() - at - header) return false;
        if (std::memcmp(&file[at + 4], "IEND", 4) == 0) return true;
        // The length counts only the chunk's data. A first chunk with 13 bytes of data leads from
        // 8 to 8 + 8 + 13 + 4 = 33.
        at += header + length + checksum;
    }
    // A file that runs out without IEND passes here and is left for libpng to judge.
    return true;
}

std::shared_ptr<Pixels> decodePng(Bytes file, std::string& error, int64_t maxPixels) {
    if (!chunksFit(file)) return error = "a png whose data is cut off", nullptr;
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    // The image itself is on the stack; the deleter only releases what libpng attached to it, on
    // whichever return is taken.
    const std::unique_ptr<png_image, void (*)(png_image*)> freed(&image, png_image_free);
    std::shared_ptr<Pixels> pixels;
    if (png_image_begin_read_from_memory(&image, file.data(), file.size())) {
        if (!checkSize(image.width, image.height, maxPixels, error)) return nullptr;
        // 0xAARRGGBB lies in memory as B, G, R, A on a little-endian machine and as A, R, G, B on
        // a big-endian one.
        image.format = littleEndian ? PNG_FORMAT_BGRA : PNG_FORMAT_ARGB;
        pixels = std::make_shared<Pixels>(image.width, image.height);
        if (png_image_finish_read(&image, nullptr, pixels->data.data(), 0, nullptr)) {
            // libpng delivers straight alpha in this format, while Pixels holds premultiplied
            // colours.
            for (uint32_t& pixel : pixels->data) pixel = premultiplied(pixel);
            return pixels;
        }
    }
    // Reached when either libpng call fails; both leave their reason in image.message.
    error = std::string("a damaged png: ") + image.message;
    return nullptr;
}

// --- jpg

// libjpeg reports errors by `longjmp`, so a function that calls `setjmp` must not hold anything with a destructor.
struct Jpeg {
    jpeg_decompress_struct info{};
    jpeg_error_mgr errors{};
    jpeg_progress_mgr progress{};
    std::jmp_buf failed;
    // Filled by error_exit just before the jump, so that decodeJpeg can still report it
    // afterwards.
    char reason[JMSG_LENGTH_MAX] = "";

    Jpeg() {
        // Fills in the whole error manager, so the handlers below must be set after it.
        info.err = jpeg_std_error(&errors);
        info.client_data = this;
        // libjpeg requires that this handler doesn't return. It jumps to the most recent setjmp on
        // `failed`, so each method that calls into the decoder must set its own first.
        errors.error_exit = [](j_common_ptr info) {
            Jpeg& jpeg = *static_cast<Jpeg*>(info->client_data);
            info->err->format_message(info, jpeg.reason);
            std::longjmp(jpeg.failed, 1);
        };
        // Replaces the standard handler, so other warnings and trace messages are dropped. This
        // one becomes an error, and a truncated file fails instead of giving a partly filled
        // picture.
        errors.emit_message = [](j_common_ptr info, int) {
            if (info->err->msg_code == JWRN_HIT_MARKER) info->err->error_exit(info); // Truncated data.
        };
        progress.progress_monitor = [](j_common_ptr info) {
            // A progressive JPEG may have any number of tiny scans, which could take minutes to decode.
            constexpr double maxWork = 2e9;
            const auto& picture = *reinterpret_cast<j_decompress_ptr>(info);
            // Estimates the work as scans × pixels. A picture of 1000 × 1000 is stopped on
            // reaching scan 2000.
            if (double(picture.input_scan_number) * picture.image_width * picture.image_height < maxWork) return;
            info->err->msg_code = JERR_BAD_PROGRESSION;
            info->err->error_exit(info);
        };
    }
    // Also fine if creation failed early: `info` starts zeroed, and libjpeg skips the clean-up
    // when there is no memory manager.
    ~Jpeg() { jpeg_destroy_decompress(&info); }

    bool readHeader(Bytes file) {
        if (setjmp(failed)) return false;
        jpeg_create_decompress(&info);
        // Must follow jpeg_create_decompress, which zeroes the struct except for the error manager
        // and client_data.
        info.progress = &progress;
        jpeg_mem_src(&info, file.data(), file.size());
        while (jpeg_read_header(&info, FALSE) == JPEG_HEADER_TABLES_ONLY) {} // Skips a tables-only stream.
        return true;
    }

    // Needs a successful readHeader first, and `to` must have the size found there, because rows
    // are written straight into it.
    bool readRows(Pixels& to) {
        // Set anew because the jump target of readHeader became invalid when that method returned.
        if (setjmp(failed)) return false;
        const bool isCmyk = info.jpeg_color_space == JCS_CMYK || info.jpeg_color_space == JCS_YCCK;
        // libjpeg doesn't convert CMYK to RGB, so such files come out as four ink bytes, which
        // fill a pixel's space exactly. Other files get their alpha byte set to 255 by the
        // library.
        info.out_color_space = isCmyk ? JCS_CMYK : littleEndian ? JCS_EXT_BGRA : JCS_EXT_ARGB;
        jpeg_start_decompress(&info);
        while (info.output_scanline < info.output_height) {
            uint32_t* row = to.row(static_cast<int>(info.output_scanline));
            auto* bytes = reinterpret_cast<JSAMPROW>(row);
            jpeg_read_scanlines(&info, &bytes, 1);
            if (isCmyk) cmykToRgb(row);
        }
        return true;
    }

private:
    void cmykToRgb(uint32_t* row) const { // CMYK is stored inverted: 255 means no ink.
        for (uint32_t* p = row; p < row + info.output_width; ++p) {
            // Copied out first because the result overwrites the same four bytes. Ink bytes 200,
            // 100, 50 with black 128 are scaled by 128 / 255 to red 100, green 50, blue 25.
            uint8_t ink[4];
            std::memcpy(ink, p, 4);
            *p = 0xFF000000 | faded(packed(0, ink[0], ink[1], ink[2]), ink[3]);
        }
    }
};

std::shared_ptr<Pixels> decodeJpeg(Bytes file, std::string& error, int64_t maxPixels) {
    Jpeg jpeg;
    if (jpeg.readHeader(file)) {
        if (!checkSize(jpeg.info.image_width, jpeg.info.image_height, maxPixels, error)) return nullptr;
        // A shared_ptr is allowed here because the setjmp calls are inside Jpeg's methods, and a
        // jump ends there without skipping this frame.
        auto pixels = std::make_shared<Pixels>(jpeg.info.image_width, jpeg.info.image_height);
        if (jpeg.readRows(*pixels)) return pixels;
    }
    error = std::string("a damaged jpg: ") + jpeg.reason;
    return nullptr;
}

// --- gif

struct Gif {
    // The bytes not read yet; the read callback moves its start forward.
    Bytes rest;
    // Holds the reason when DGifOpen fails and there is no `file` to ask.
    int code = 0;
    GifFileType* file;

    explicit Gif(Bytes bytes) : rest(bytes) {
        // giflib keeps `this` as its user data, so a Gif must stay where it was built. Opening
        // already reads the header through the callback, which is why `rest` is set beforehand.
        file = DGifOpen(
            this,
            [](GifFileType* gif, GifByteType* to, int wanted) {
                Bytes& rest = static_cast<Gif*>(gif->UserData)->rest;
                // Near the end this gives fewer bytes than wanted, and giflib treats the short
                // count as a read error.
                const size_t count = std::min(rest.size(), static_cast<size_t>(wanted));
                std::copy_n(rest.begin(), count, to);
                rest = rest.subspan(count);
                return static_cast<int>(count);
            },
            &code);
    }
    ~Gif() {
        if (file) DGifCloseFile(file, &code);
    }

    // Seeks to the first frame. Returns its transparent colour index, −1 if it has none, or −2 on an error.
    int findFrame() {
        int transparent = NO_TRANSPARENT_COLOR;
        // A null `file` from a failed open skips the loop and gives −2.
        for (GifRecordType kind; file && DGifGetRecordType(file, &kind) == GIF_OK;) {
            if (kind == IMAGE_DESC_RECORD_TYPE) return DGifGetImageDesc(file) == GIF_OK ? transparent : -2;
            if (kind != EXTENSION_RECORD_TYPE) return -2;
            int label;
            GifByteType* block;
            if (DGifGetExtension(file, &label, &block) != GIF_OK) return -2;
            GraphicsControlBlock control;
            // The block's first byte is its length and the data follows. If several control blocks
            // precede the frame, the last one counts.
            if (block && label == GRAPHICS_EXT_FUNC_CODE && DGifExtensionToGCB(block[0], block + 1, &control) == GIF_OK)
                transparent = control.TransparentColor;
            // The remaining sub-blocks must be consumed, or the next record would be read from the
            // middle of this extension.
            while (block)
                if (DGifGetExtensionNext(file, &block) != GIF_OK) return -2;
        }
        return -2;
    }

    std::string reason() const {
        // giflib has no text for code 0, as when the file ends properly before any frame.
        const char* text = GifErrorString(file ? file->Error : code);
        return text ? text : "it ends too early";
    }
};

std::shared_ptr<Pixels> decodeGif(Bytes bytes, std::string& error, int64_t maxPixels) {
    Gif gif(bytes);
    const int transparent = gif.findFrame();
    const auto damaged = [&] {
        error = "a damaged gif: " + gif.reason();
        return nullptr;
    };
    if (transparent == -2) return damaged();

    const GifImageDesc& frame = gif.file->Image;
    // A frame may overhang the screen, so the picture grows to hold it and the row writes below
    // stay inside. Screen width 100 with a frame 90 wide at 20 gives 110.
    const int width = std::max(gif.file->SWidth, frame.Left + frame.Width);
    const int height = std::max(gif.file->SHeight, frame.Top + frame.Height);
    if (!checkSize(width, height, maxPixels, error)) return nullptr;
    auto pixels = std::make_shared<Pixels>(width, height);

    // An entry for each possible byte, so no index is out of range; those beyond the colour map
    // stay transparent. The frame's own map takes precedence over the shared one.
    std::array<uint32_t, 256> colors{};
    if (const ColorMapObject* map = frame.ColorMap ? frame.ColorMap : gif.file->SColorMap)
        for (int i = 0; i < map->ColorCount && i < 256; ++i)
            colors[i] = 0xFF000000 | map->Colors[i].Red << 16 | map->Colors[i].Green << 8 | map->Colors[i].Blue;
    // Must come after the map is copied, which made this entry opaque.
    if (transparent >= 0) colors[transparent & 255] = 0;

    struct Pass {
        int first, step;
    };
    // Interlaced rows arrive in four passes: 0, 8, 16, …, then 4, 12, …, then 2, 6, …, and last
    // the odd ones.
    const std::vector<Pass> passes =
        frame.Interlace ? std::vector<Pass>{{0, 8}, {4, 8}, {2, 4}, {1, 2}} : std::vector<Pass>{{0, 1}};
    std::vector<GifPixelType> line(frame.Width);
    for (const auto [first, step] : passes)
        for (int y = first; y < frame.Height; y += step) {
            if (DGifGetLine(gif.file, line.data(), frame.Width) != GIF_OK) return damaged();
            // Pixels outside the frame keep their initial 0 and are transparent.
            uint32_t* to = pixels->row(frame.Top + y) + frame.Left;
            for (const GifPixelType index : line) *to++ = colors[index];
        }
    return pixels;
}

bool startsWith(Bytes file, std::string_view signature) {
    // The size is tested first so that memcmp doesn't read past a very short file.
    return file.size() >= signature.size() && std::memcmp(file.data(), signature.data(), signature.size()) == 0;
}
} // namespace

std::shared_ptr<Pixels> decodePicture(Bytes file, std::string& error, int64_t maxPixels) {
    if (startsWith(file, "\x89PNG")) return decodePng(file, error, maxPixels);
    if (startsWith(file, "GIF8")) return decodeGif(file, error, maxPixels);
    if (startsWith(file, "\xFF\xD8")) return decodeJpeg(file, error, maxPixels);
    error = "a picture that is no png, jpg or gif";
    return nullptr;
}

} // namespace platform
