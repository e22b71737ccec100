/*
 * Saves pixels through libpng's simplified writer, after converting a copy to straight alpha, so
 * the caller's pixels are unchanged.
 */
#include "platform/paint/png.h"

#include "platform/base/trace.h"
#include "platform/paint/pixelMath.h"

#include <png.h>

namespace platform {

bool writePng(const std::string& path, const Pixels& pixels) {
    std::vector<uint32_t> colors(pixels.data.size());
    std::transform(pixels.data.begin(), pixels.data.end(), colors.begin(), straight);
    // 0xAARRGGBB becomes 0xAABBGGRR, whose bytes lie as R, G, B, A on a little-endian machine.
    for (uint32_t& c : colors) c = packed(alphaOf(c), blueOf(c), greenOf(c), redOf(c)); // RGBA byte order.

    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = uint32_t(pixels.width), image.height = uint32_t(pixels.height);
    image.format = PNG_FORMAT_RGBA;
    // The row stride of 0 means that rows follow each other without gaps.
    if (png_image_write_to_file(&image, path.c_str(), 0, colors.data(), 0, nullptr)) return true;
    trace("Picture {} can't be written : {}", path, image.message);
    return false;
}

} // namespace platform
