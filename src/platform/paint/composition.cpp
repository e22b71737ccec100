/*
 * Turns a flat list of drawing commands into a tree of pieces, then paints that tree onto an
 * image. The constructor does all the reading: readGroup walks the list with the shared cursor
 * next_, and layers and masks call it again for their contents. Art is rasterized at that point,
 * while pictures are sampled only when painting. Painting leaves the tree unchanged, so bands of
 * rows can be painted in parallel. Groups go to a temporary image first and are then blended onto
 * the band.
 */
#include "platform/paint/composition.h"

#include "platform/base/workers.h"
#include "platform/paint/blend.h"
#include "platform/paint/sampler.h"

namespace platform {

namespace {

PixelBox pixelsAround(const Bounds& box, double margin) {
    // The clamp keeps the conversion to int in range, and even a box from −1e9 to 1e9 has a width
    // that fits an int.
    const auto whole = [](double v) { return int(std::clamp(v, -1e9, 1e9)); };
    if (box.empty()) return {};
    return {whole(std::floor(box.left - margin)), whole(std::floor(box.top - margin)),
            whole(std::ceil(box.right + margin)), whole(std::ceil(box.bottom + margin))};
}

PixelBox around(const std::vector<Piece>& pieces) {
    PixelBox all;
    for (const Piece& piece : pieces)
        all = all.empty() ? piece.box
                          : PixelBox{std::min(all.left, piece.box.left), std::min(all.top, piece.box.top),
                                     std::max(all.right, piece.box.right), std::max(all.bottom, piece.box.bottom)};
    return all;
}

// A colour transform that only fades is done by the piece's alpha, which is much quicker.
void setColor(Piece& piece, ColorTransform color) {
    if (color.alphaFactor >= 0 && color.alphaFactor <= 1 && color.alphaOffset == 0) {
        // A factor of 0.5 becomes 128. The factor is then reset so that the fade isn't applied
        // twice, and a colour that only fades becomes plain, which lets painting skip the
        // transform.
        piece.alpha = uint32_t(color.alphaFactor * 255 + 0.5f);
        color.alphaFactor = 1;
    }
    piece.color = color;
}

// Some rows of the target, or of a group on its way there.
struct Band {
    // In target coordinates. `pixels` points to its top left corner, and `stride` counts pixels,
    // not bytes.
    PixelBox box;
    uint32_t* pixels;
    int stride;

    uint32_t* at(int x, int y) const { return pixels + size_t(y - box.top) * stride + (x - box.left); }
};

void paintPieces(const std::vector<Piece>&, const Band&);

void putPicture(const Piece& piece, const PixelBox& box, const Band& onto) {
    const BlendRow blend = blendRow(piece.blend);
    // An exact piece sits on whole pixels without scaling, so its rows are blended straight from
    // the picture.
    if (piece.exact && piece.color.plain()) {
        const int x = int(piece.place.x), y = int(piece.place.y);
        for (int row = box.top; row < box.bottom; ++row)
            blend(piece.picture->row(row - y) + box.left - x, onto.at(box.left, row), box.width(), piece.alpha);
        return;
    }
    const Sampler sampler(*piece.picture, piece.place, Sampler::Edge, piece.smooth);
    // Wide rows go through a fixed buffer in runs: 1200 pixels are done as 512, 512 and 176.
    constexpr int most = 512;
    uint32_t colors[most];
    for (int y = box.top; y < box.bottom; ++y) {
        int left = box.left, right = box.right;
        sampler.narrow(y, left, right);
        for (int x = left; x < right; x += most) {
            const int count = std::min(most, right - x);
            sampler.row(x, y, count, colors);
            if (!piece.color.plain()) transformRow(colors, count, piece.color);
            blend(colors, onto.at(x, y), count, piece.alpha);
        }
    }
}

// Group and mask images both cover exactly `box`, so they match index by index and can be handled
// as one long row. The mask cuts before the colour transform, and the blend mode applies only to
// the finished group.
void putGroup(const Piece& piece, const PixelBox& box, const Band& onto) {
    const auto painted = [&](const std::vector<Piece>& pieces) {
        Pixels pixels(box.width(), box.height());
        paintPieces(pieces, {box, pixels.data.data(), pixels.width});
        return pixels;
    };
    Pixels group = painted(piece.group);
    if (piece.masked) {
        const Pixels mask = painted(piece.mask);
        cutRow(group.data.data(), mask.data.data(), int(mask.data.size()));
    }
    if (!piece.color.plain()) transformRow(group.data.data(), int(group.data.size()), piece.color);
    for (int y = box.top; y < box.bottom; ++y)
        blendRow(piece.blend)(group.row(y - box.top), onto.at(box.left, y), box.width(), piece.alpha);
}

void paintPieces(const std::vector<Piece>& pieces, const Band& onto) {
    for (const Piece& piece : pieces) {
        const PixelBox box = piece.box & onto.box;
        if (box.empty()) continue;
        if (piece.picture) putPicture(piece, box, onto);
        else putGroup(piece, box, onto);
    }
}

} // namespace

Composition::Composition(const DrawList& list, PixelBox target, Quality quality) : list_(list), quality_(quality) {
    pieces_ = readGroup({.visible = target});
}

void Composition::paint(Pixels& onto) const {
    constexpr int rows = 32;
    // Rounds up: 100 rows make 4 bands, the last with 4 rows. No two bands share a row, so they
    // never write the same pixel.
    inParallel((onto.height + rows - 1) / rows, [&](int band) {
        const PixelBox box{0, band * rows, onto.width, std::min(onto.height, (band + 1) * rows)};
        paintPieces(pieces_, {box, onto.row(box.top), onto.width});
    });
}

// Reads up to and including the next Masked or End, or to the end of the list. Nested groups move
// the same cursor, so on return it stands just after the group.
std::vector<Piece> Composition::readGroup(const Reading& how) {
    std::vector<Piece> pieces;
    while (next_ < list_.commands.size()) {
        const DrawList::Command& command = list_.commands[next_++];
        switch (command.kind) {
        case DrawList::Kind::Art: readArt(command, how, pieces); break;
        case DrawList::Kind::Picture: readPicture(command, how, pieces); break;
        case DrawList::Kind::Layer: readLayer(command, how, pieces); break;
        case DrawList::Kind::Mask: readMask(how, pieces); break;
        case DrawList::Kind::Masked:
        case DrawList::Kind::End: return pieces;
        }
    }
    return pieces;
}

void Composition::readArt(const DrawList::Command& command, const Reading& how, std::vector<Piece>& pieces) {
    const Matrix matrix = how.shift * command.matrix;
    if (!command.art || !matrix.invertible()) return;
    Piece piece;
    // The width grows with the largest of the list's scale and the matrix's two axis scales. Half
    // of it goes on each side, plus one pixel: a result of 3 gives a margin of 2.5.
    const double fixedLines = command.art->fixedWidth *
                              std::max({list_.scale, std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d)});
    piece.box = pixelsAround(matrix.apply(command.art->bounds), 1 + fixedLines / 2) & how.visible;
    if (piece.box.empty()) return;
    ArtLook look{quality_, command.color, how.silhouette, list_.scale};
    auto picture = std::make_shared<Pixels>(piece.box.width(), piece.box.height());
    // Shifts the art so that the box's corner lands on pixel 0, 0 of a picture no larger than the
    // visible part. The rasterizer gets the colour, so the piece's own colour isn't set.
    rasterize(*command.art, Matrix::moved(-piece.box.left, -piece.box.top) * matrix, look, *picture);
    piece.picture = picture;
    piece.place = Matrix::moved(piece.box.left, piece.box.top);
    piece.exact = true;
    pieces.push_back(std::move(piece));
}

void Composition::readPicture(const DrawList::Command& command, const Reading& how, std::vector<Piece>& pieces) {
    const Matrix matrix = how.shift * command.matrix;
    if (!command.picture || command.picture->data.empty() || !matrix.invertible()) return;
    Piece piece;
    piece.picture = command.picture;
    piece.place = matrix;
    piece.smooth = command.smooth && quality_ != Quality::Low;
    if (how.silhouette) { // a mask lets its whole box through
        // One opaque pixel, shared by all such pieces and stretched to the picture's size by the
        // matrix below.
        static const auto whole = std::make_shared<const Pixels>(1, 1, 0xFF000000);
        piece.picture = whole;
        piece.place = matrix * Matrix::scaled(command.picture->width, command.picture->height);
    } else {
        setColor(piece, command.color);
        piece.exact = matrix == Matrix::moved(std::floor(matrix.x), std::floor(matrix.y));
    }
    const Bounds box{0, 0, double(piece.picture->width), double(piece.picture->height)};
    piece.box = pixelsAround(piece.place.apply(box), 0) & how.visible;
    if (!piece.box.empty()) pieces.push_back(std::move(piece));
}

void Composition::readLayer(const DrawList::Command& command, const Reading& how, std::vector<Piece>& pieces) {
    Piece piece;
    // Must run before any return, because it moves the cursor past the layer's contents.
    piece.group = readGroup(how);
    piece.box = around(piece.group);
    if (piece.box.empty()) return;
    if (!how.silhouette) {
        piece.blend = command.layer.blend;
        setColor(piece, command.color);
    }
    pieces.push_back(std::move(piece));
}

void Composition::readMask(const Reading& how, std::vector<Piece>& pieces) {
    Piece piece;
    Reading mask = how;
    mask.silhouette = true;
    piece.masked = true;
    // The list holds the mask first, up to Masked, then the content, up to End, so these two calls
    // can't be swapped. The content keeps the caller's setting, so inside another mask it stays a
    // silhouette.
    piece.mask = readGroup(mask);
    piece.group = readGroup(how);
    piece.box = around(piece.group) & around(piece.mask);
    if (!piece.box.empty()) pieces.push_back(std::move(piece));
}

} // namespace platform
