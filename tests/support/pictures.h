/*
 * Produces PNG and JPEG files as strings, using libpng's simplified API and libjpeg's memory
 * destination. A JPEG can also be split into a stream of tables and an image without them, which a
 * decoder has to combine.
 */
#pragma once
// Encodes image files in memory, for testing decoders.

#include "platform/paint/Pixels.h"

#include <cstdio>
#include <cstdlib>
#include <gif_lib.h>
#include <jpeglib.h>
#include <png.h>
#include <string>

namespace platform {

// Needs width * height pixels, row by row, with alpha not premultiplied. On a little-endian
// machine 0xFF102030 lies in memory as 30 20 10 FF, which is BGRA.
inline std::string pngFile(int width, int height, std::vector<uint32_t> straight) { // 0xAARRGGBB
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = width, image.height = height, image.format = PNG_FORMAT_BGRA;
    png_alloc_size_t size = 0;
    // Without a buffer this call only computes the size.
    png_image_write_to_memory(&image, nullptr, &size, 0, straight.data(), 0, nullptr);
    std::string file(size, '\0');
    png_image_write_to_memory(&image, file.data(), &size, 0, straight.data(), 0, nullptr);
    return file;
}

// Encodes a solid colour. With `tables` false it omits the tables that jpegTables() returns.
inline std::string jpegFile(int width, int height, uint32_t color, bool tables = true, bool onlyTables = false) {
    jpeg_compress_struct info;
    jpeg_error_mgr errors;
    info.err = jpeg_std_error(&errors);
    jpeg_create_compress(&info);
    unsigned char* data = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&info, &data, &size);
    info.image_width = width, info.image_height = height;
    info.input_components = 4, info.in_color_space = JCS_EXT_BGRX;
    jpeg_set_defaults(&info);
    // The same quality in each call gives the same quantization tables, so separate tables fit the
    // image.
    jpeg_set_quality(&info, 100, TRUE);
    if (onlyTables) jpeg_write_tables(&info);
    else {
        if (!tables) jpeg_suppress_tables(&info, TRUE);
        // Passing true here would write the suppressed tables after all.
        jpeg_start_compress(&info, tables);
        std::vector<uint32_t> row(width, color);
        auto* bytes = reinterpret_cast<JSAMPROW>(row.data());
        for (int y = 0; y < height; ++y) jpeg_write_scanlines(&info, &bytes, 1);
        jpeg_finish_compress(&info);
    }
    jpeg_destroy_compress(&info);
    std::string file(reinterpret_cast<char*>(data), size);
    // jpeg_mem_dest allocated this buffer with malloc and leaves it to the caller to free.
    std::free(data);
    return file;
}
inline std::string jpegTables() { return jpegFile(1, 1, 0, true, true); }

} // namespace platform
