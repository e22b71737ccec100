/*
 * Builds a PDF in memory from five objects: catalog, page list, page, page content and image. PDF
 * draws an image into a unit square, so the content stream first scales that square to the page.
 * Byte offsets are noted while the objects are appended, because the cross-reference table after
 * them needs each one.
 */
#include "platform/paint/pdf.h"

#include "platform/data/deflate.h"
#include "platform/paint/color.h"

#include <fmt/format.h>

namespace platform {

namespace {
// Leaves alpha out and writes the premultiplied channels as they are, so a translucent pixel looks
// as if it lay on black.
std::string packedColors(const Pixels& pixels) {
    std::string colors;
    colors.reserve(pixels.data.size() * 3);
    for (const uint32_t pixel : pixels.data)
        for (const uint32_t channel : {redOf(pixel), greenOf(pixel), blueOf(pixel)}) colors += char(channel);
    return deflated(colors);
}

std::string stream(const std::string& entries, const std::string& content) {
    return fmt::format("<<{}/Length {}>>\nstream\n{}\nendstream", entries, content.size(), content);
}
} // namespace

std::string pdfOf(const Pixels& pixels, Point page) {
    // The order fixes the object numbers, starting at 1, and references such as "4 0 R" depend on
    // it.
    const std::string objects[] = {
        "<</Type/Catalog/Pages 2 0 R>>", "<</Type/Pages/Kids[3 0 R]/Count 1>>",
        fmt::format(
            "<</Type/Page/Parent 2 0 R/MediaBox[0 0 {} {}]/Contents 4 0 R/Resources<</XObject<</Art 5 0 R>>>>>>",
            page.x, page.y),
        stream("", fmt::format("{} 0 0 {} 0 0 cm /Art Do", page.x, page.y)),
        stream(fmt::format("/Type/XObject/Subtype/Image/Width {}/Height {}/ColorSpace/DeviceRGB/BitsPerComponent 8"
                           "/Filter/FlateDecode",
                           pixels.width, pixels.height),
               packedColors(pixels))};
    // A cross-reference entry must be exactly 20 bytes, hence the space before the newline. Entry
    // 0 heads the list of free objects.
    std::string file = "%PDF-1.4\n", xref = "0000000000 65535 f \n";
    int number = 0;
    for (const std::string& object : objects) {
        // Must precede the append, while file.size() is still the object's start: 9 for the first,
        // right after the header line.
        xref += fmt::format("{:010} 00000 n \n", file.size());
        file += fmt::format("{} 0 obj\n{}\nendobj\n", ++number, object);
    }
    const size_t table = file.size();
    file += fmt::format("xref\n0 {}\n{}trailer\n<</Size {}/Root 1 0 R>>\nstartxref\n{}\n%%EOF\n", number + 1, xref,
                        number + 1, table);
    return file;
}

} // namespace platform
