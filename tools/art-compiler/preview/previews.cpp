/*
 * Loads clips for previewing and arranges finished pictures on one sheet. Both kinds of source end
 * in `readClip`, so an SVG is shown as it looks after being written and read back.
 */
#include "art-compiler/preview/previews.h"

#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "platform/clip/reader.h"

#include <fstream>

namespace art {

SharedClip loadClip(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error(path.string() + " can't be read");
    std::string bytes(std::istreambuf_iterator<char>(file), {}), error;
    if (path.extension() == ".svg") bytes = writeClip(*readSvg(bytes, path));
    SharedClip clip = readClip({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()}, error);
    if (!clip) throw std::runtime_error(path.string() + ": " + error);
    return clip;
}

// The first pass places the cells and finds the sheet's size, and the second draws, because a
// canvas can't grow.
PreviewCanvas contactSheet(const std::vector<Tile>& tiles) {
    constexpr double rowWidth = 1600, gap = 8, captionHeight = 20, letterWidth = 7.5;
    std::vector<Rectangle> cells;
    Point pen{gap, gap}, size;
    for (const Tile& tile : tiles) {
        const Rectangle picture = tile.picture.surface()->box();
        // A caption may be wider than its picture; 20 bytes reserve 150 pixels.
        const double width = std::max(picture.width, letterWidth * tile.caption.size());
        // Pictures 600 wide start at 8 and 616, and the third wraps. The first test keeps an
        // overlong tile from leaving an empty row.
        if (pen.x > gap && pen.x + width > rowWidth) pen = {gap, size.y};
        cells.push_back({pen.x, pen.y, width, picture.height});
        pen.x += width + gap;
        size = {std::max(size.x, pen.x), std::max(size.y, pen.y + picture.height + captionHeight + gap)};
    }
    PreviewCanvas sheet({0, 0, size.x, size.y}, 1, 0xFFDDE1E6);
    for (size_t i = 0; i < tiles.size(); ++i) {
        const Surface& picture = *tiles[i].picture.surface();
        sheet.surface()->copy(picture, picture.box(), {cells[i].x, cells[i].y});
        sheet.label(tiles[i].caption, {cells[i].x, cells[i].bottom() + 15});
    }
    return sheet;
}

} // namespace art
