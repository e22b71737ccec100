#include "platform/paint/Piece.h"

#include "platform/paint/bands.h"

namespace platform {

namespace {

void paint(const std::vector<Piece>&, const PixelView&);

void compositeImage(const Piece& piece, const PixelBox& box, const PixelView& onto) {
    const BlendRow blend = blendRow(piece.blend);
    if (piece.pixelAligned && piece.color.plain()) {
        const int x = int(piece.toTarget.x), y = int(piece.toTarget.y);
        for (int row = box.top; row < box.bottom; ++row)
            blend(piece.picture->row(row - y) + box.left - x, onto.at(box.left, row), box.width(), piece.alpha);
        return;
    }
    const Sampler sampler(*piece.picture, piece.toTarget, piece.outside, piece.smooth);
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
    view.box = box.moved(-int(piece.toTarget.x), -int(piece.toTarget.y));
    piece.custom->paint(view);
}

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

void paint(const std::vector<Piece>& pieces, const PixelView& onto) {
    for (const Piece& piece : pieces) {
        const PixelBox box = piece.box & onto.box;
        if (box.empty()) continue;
        if (piece.picture) compositeImage(piece, box, onto);
        else if (piece.custom) compositeCustom(piece, box, onto);
        else compositeGroup(piece, box, onto);
    }
}

} // namespace

void paintPieces(const std::vector<Piece>& pieces, const PixelBox& box, Pixels& onto) {
    inBands(box.width(), box.height(), [&](int top, int bottom) {
        paint(pieces, {{box.left, box.top + top, box.right, box.top + bottom}, onto.row(top), onto.width});
    });
}

void repaintPieces(const std::vector<Piece>& pieces, const PixelBox& box, uint32_t background, Pixels& onto) {
    const auto repaintBand = [&](int top, int bottom) {
        const PixelBox band{box.left, box.top + top, box.right, box.top + bottom};
        for (int y = band.top; y < band.bottom; ++y) std::fill_n(onto.row(y) + band.left, band.width(), background);
        paint(pieces, {band, onto.row(band.top) + band.left, onto.width});
    };
    constexpr int smallArea = 100'000; // Below this, waking the workers costs more than they save.
    if (box.width() * box.height() < smallArea) repaintBand(0, box.height());
    else inBands(box.width(), box.height(), repaintBand);
}

} // namespace platform
