/*
 * Composites a list of pieces in horizontal bands, each split into columns of cells. In a band, a
 * pass from the frontmost piece backwards notes the cells where each piece shows and closes those
 * that it hides. Then the background fills the cells still open, and the noted pieces are drawn in
 * reverse, as image, custom content or group. A group paints its children into a buffer of its own
 * through the same function. Views carry their box in target pixels, so pieces need no shifting
 * for a band or a buffer.
 */
#include "platform/paint/Piece.h"

#include "platform/paint/OpacityMap.h"
#include "platform/paint/bands.h"

#include <bit>
#include <optional>

namespace platform {

namespace {

void paint(const std::vector<Piece>&, const PixelView&, std::optional<uint32_t> background = {});

void fill(const PixelView& view, uint32_t color) {
    for (int y = view.box.top; y < view.box.bottom; ++y) fillRow(view.at(view.box.left, y), view.box.width(), color);
}

void compositeImage(const Piece& piece, const PixelBox& box, const PixelView& onto) {
    const BlendRow blend = blendRow(piece.blend);
    // This path copies rows without sampling or a bounds check, so the box must lie within the
    // moved picture. With `toTarget.x` 10 and `box.left` 14, it reads from column 4.
    if (piece.pixelAligned && piece.color.plain()) {
        const int x = int(piece.toTarget.x), y = int(piece.toTarget.y);
        for (int row = box.top; row < box.bottom; ++row)
            blend(piece.picture->row(row - y) + box.left - x, onto.at(box.left, row), box.width(), piece.alpha);
        return;
    }
    const Sampler sampler(*piece.picture, piece.toTarget, piece.outside, piece.smooth);
    // Rows go through a fixed buffer on the stack: 1300 pixels take chunks of 512, 512 and 276.
    constexpr int chunkSize = 512;
    uint32_t colors[chunkSize];
    for (int y = box.top; y < box.bottom; ++y) {
        int left = box.left, right = box.right;
        sampler.narrow(y, left, right);
        for (int x = left; x < right; x += chunkSize) {
            const int count = std::min(chunkSize, right - x);
            sampler.row(x, y, count, colors);
            if (!piece.color.plain()) transformRow(colors, count, piece.color);
            blend(colors, onto.at(x, y), count, piece.alpha);
        }
    }
}

void compositeCustom(const Piece& piece, const PixelBox& box, const PixelView& onto) {
    PixelView view = onto.part(box);
    // Only the coordinates change, not the pixels they refer to: a box starting at 30 with a
    // translation of 20 is presented to the content as starting at 10.
    view.box = box.moved(-int(piece.toTarget.x), -int(piece.toTarget.y));
    piece.custom->paint(view);
}

// The buffers start transparent and cover just `box`. The order matters: the mask cuts the
// finished children, the colour transform follows, and alpha and blend mode apply once to the
// whole, so overlapping children do not show through each other.
void compositeGroup(const Piece& piece, const PixelBox& box, const PixelView& onto) {
    const auto painted = [&](const std::vector<Piece>& pieces) {
        Pixels pixels(box.width(), box.height());
        paint(pieces, {box, pixels.data.data(), pixels.width});
        return pixels;
    };
    Pixels group = painted(piece.group);
    if (piece.masked) {
        const Pixels mask = painted(piece.mask);
        maskRow(group.data.data(), mask.data.data(), int(mask.data.size()));
    }
    if (!piece.color.plain()) transformRow(group.data.data(), int(group.data.size()), piece.color);
    for (int y = box.top; y < box.bottom; ++y)
        blendRow(piece.blend)(group.row(y - box.top), onto.at(box.left, y), box.width(), piece.alpha);
}

void composite(const Piece& piece, const PixelBox& box, const PixelView& onto) {
    if (piece.picture) compositeImage(piece, box, onto);
    else if (piece.custom) compositeCustom(piece, box, onto);
    else compositeGroup(piece, box, onto);
}

// A band of the target, divided into at most 64 cells from left to right. A set of cells is a bit mask.
class Cells {
public:
    using Set = uint64_t;

    // A width above a 64th of the band keeps the last index at 63 or less: 1920 pixels give 60
    // cells of 32, and 2048 give 63 of 33.
    explicit Cells(const PixelBox& band) : band_(band), width_(std::max(32, band.width() / 64 + 1)) {}

    // Returns the cells that a box within the band touches.
    Set touchedBy(const PixelBox& box) const {
        if (box.empty()) return 0;
        const int first = (box.left - band_.left) / width_, last = (box.right - 1 - band_.left) / width_;
        // The first mask clears the bits below `first`, the second those above `last`: cells 2 to
        // 4 give binary 11100.
        return ~Set(0) << first & ~Set(0) >> (63 - last);
    }
    PixelBox boxOf(int first, int count = 1) const {
        const int left = band_.left + first * width_;
        return PixelBox{left, band_.top, left + count * width_, band_.bottom} & band_;
    }
    // Calls `visit` with the box of each run of adjacent cells.
    template <class Visitor> void eachRun(Set set, Visitor visit) const {
        // Adding the lowest set bit carries through the lowest run, and the `&` then removes that
        // run: 10110 becomes 10000 after a visit to cells 1 and 2.
        for (; set; set &= set + (set & -set)) {
            const int first = std::countr_zero(set);
            visit(boxOf(first, std::countr_one(set >> first)));
        }
    }

private:
    PixelBox band_;
    int width_;
};

// Tells whether a piece leaves a cell of the target as it is, hides it completely, or neither.
Opacity opacityIn(const PixelBox& cell, const Piece& piece, const Matrix& toImage) {
    // Pixels are sampled at their centres, so the outermost centres bound what the cell reads.
    const Bounds centres{cell.left + 0.5, cell.top + 0.5, cell.right - 0.5, cell.bottom - 0.5};
    const double pixelSize = std::abs(toImage.a) + std::abs(toImage.b) + std::abs(toImage.c) + std::abs(toImage.d);
    // Aligned pieces read exactly one image pixel per target pixel. Others get a margin that grows
    // with the number of image pixels per target pixel.
    const PixelBox sampled = pixelsAround(toImage.apply(centres), piece.pixelAligned ? 0 : 0.5 + pixelSize / 2);
    const PixelBox inImage = sampled & piece.picture->box();
    // OpacityMap must not be asked about an empty box.
    const Opacity opacity = inImage.empty() ? Opacity::Mixed : piece.opacity->of(inImage);
    const bool covers = piece.alpha == 255 && inImage == sampled && piece.box.contains(cell);
    // Opaque counts only if the piece is unfaded, reads nothing outside the image and is not
    // clipped within the cell. Transparent needs no such test, since fading or clipping nothing
    // leaves nothing.
    return opacity == Opacity::Opaque && !covers ? Opacity::Mixed : opacity;
}

// Returns the cells in which a piece shows, given those that the pieces before it leave `open`. It closes the cells
// that it hides.
Cells::Set claimCells(const Piece& piece, const Cells& cells, Cells::Set touched, Cells::Set& open) {
    Cells::Set shown = touched & open;
    const bool adds = piece.blend == Blend::Add; // Light hides nothing.
    // Without a map, or with another blend mode or a colour transform, the image's opacity proves
    // nothing about the result, so the piece shows in all its open cells and closes none.
    if (!shown || !piece.opacity || (piece.blend != Blend::Normal && !adds) || !piece.color.plain()) return shown;
    const Matrix toImage = piece.toTarget.inverted();
    for (Cells::Set rest = shown; rest; rest &= rest - 1) {
        const Cells::Set cell = rest & -rest;
        const Opacity opacity = opacityIn(cells.boxOf(std::countr_zero(cell)), piece, toImage);
        // The cell is set in both masks here, so `^=` clears it.
        if (opacity == Opacity::Transparent) shown ^= cell;
        if (opacity == Opacity::Opaque && !adds) open ^= cell;
    }
    return shown;
}

// Occlusion culling: a pass from front to back finds what shows, and only that is composited, from back to front.
void paint(const std::vector<Piece>& pieces, const PixelView& onto, std::optional<uint32_t> background) {
    const Cells cells(onto.box);
    Cells::Set open = cells.touchedBy(onto.box);
    std::vector<std::pair<const Piece*, Cells::Set>> shown;
    // Once no cell is open, the pieces further back are not even examined.
    for (auto piece = pieces.rbegin(); piece != pieces.rend() && open; ++piece)
        if (const Cells::Set set = claimCells(*piece, cells, cells.touchedBy(piece->box & onto.box), open))
            shown.emplace_back(&*piece, set);

    // Closed cells are skipped, since an opaque piece will overwrite all their pixels.
    if (background) cells.eachRun(open, [&](const PixelBox& run) { fill(onto.part(run), *background); });
    for (auto next = shown.rbegin(); next != shown.rend(); ++next) {
        const Piece& piece = *next->first;
        // Cells can reach beyond the piece, so each run is cut to its clip box.
        cells.eachRun(next->second, [&](const PixelBox& run) { composite(piece, run & piece.box, onto); });
    }
}

} // namespace

void paintPieces(const std::vector<Piece>& pieces, const PixelBox& box, Pixels& onto) {
    inBands(box.width(), box.height(), [&](int top, int bottom) {
        // The band is in target pixels but the buffer starts at the corner of `box`, hence `top`
        // without `box.top`.
        paint(pieces, {{box.left, box.top + top, box.right, box.top + bottom}, onto.row(top), onto.width});
    });
}

void repaintPieces(const std::vector<Piece>& pieces, const PixelBox& box, uint32_t background, Pixels& onto) {
    const auto repaintBand = [&](int top, int bottom) {
        const PixelBox band{box.left, box.top + top, box.right, box.top + bottom};
        // Here `box` is in the coordinates of `onto` itself, so the address includes the band's
        // left and top.
        paint(pieces, {band, onto.row(band.top) + band.left, onto.width}, background);
    };
    constexpr int smallArea = 100'000; // Below this, waking the workers costs more than they save.
    if (box.width() * box.height() < smallArea) repaintBand(0, box.height());
    else inBands(box.width(), box.height(), repaintBand);
}

} // namespace platform
