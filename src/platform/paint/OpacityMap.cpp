/*
 * Classifies an image in cells of 16 by 16 pixels, each examined when a query first reaches it and
 * then remembered in an atomic. A query visits the cells under its box and gives up once two of
 * them differ. Whole cells are judged, so pixels beside the box can turn the answer into Mixed.
 */
#include "platform/paint/OpacityMap.h"

#include "platform/paint/color.h"

#include <cassert>

namespace platform {

namespace {

Opacity examine(const Pixels& image, const PixelBox& box) {
    // `any` collects the bits set in some pixel and `all` those set in every one, so an alpha of
    // 255 in `all` means that each pixel so far is opaque.
    uint32_t any = 0, all = ~0u;
    for (int y = box.top; y < box.bottom; ++y) {
        const uint32_t* const row = image.row(y);
        for (int x = box.left; x < box.right; ++x) any |= row[x], all &= row[x];
        if (any != 0 && alphaOf(all) < 255) return Opacity::Mixed;
    }
    return any == 0 ? Opacity::Transparent : Opacity::Opaque;
}

} // namespace

OpacityMap::OpacityMap(const Pixels& image)
    : image_(image),
      columns_(image.width / cellSize + 1),
      cells_(size_t(columns_) * size_t(image.height / cellSize + 1)) {}

Opacity OpacityMap::of(const PixelBox& part) const {
    assert(!part.empty() && image_.box().contains(part));
    const Opacity first = ofCell(part.left / cellSize, part.top / cellSize);
    if (first == Opacity::Mixed) return first;
    // A part from x = 20 to 40 visits columns 1 and 2; column 3 would start at 48.
    for (int row = part.top / cellSize; row * cellSize < part.bottom; ++row)
        for (int column = part.left / cellSize; column * cellSize < part.right; ++column)
            if (ofCell(column, row) != first) return Opacity::Mixed;
    return first;
}

// Two threads may examine the same cell; they store the same result.
Opacity OpacityMap::ofCell(int column, int row) const {
    std::atomic<Opacity>& cell = cells_[size_t(row) * size_t(columns_) + size_t(column)];
    Opacity opacity = cell.load(std::memory_order_relaxed);
    if (opacity != Opacity::Unknown) return opacity;
    opacity =
        examine(image_, PixelBox{0, 0, cellSize, cellSize}.moved(column * cellSize, row * cellSize) & image_.box());
    cell.store(opacity, std::memory_order_relaxed);
    return opacity;
}

} // namespace platform
