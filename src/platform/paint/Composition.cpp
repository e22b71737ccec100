#include "platform/paint/Composition.h"

#include "platform/base/workers.h"
#include "platform/paint/filtering.h"

namespace platform {

namespace {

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
        piece.alpha = uint32_t(color.alphaFactor * 255 + 0.5f);
        color.alphaFactor = 1;
    }
    piece.color = color;
}

// Adds a piece that has its picture and place.
void add(Piece piece, double width, double height, const PixelBox& visible, std::vector<Piece>& pieces) {
    const double rim = piece.outside == Sampler::Nothing ? 0.5 : 0; // where the edge fades out
    piece.box = pixelsAround(piece.place.apply(Bounds{-rim, -rim, width + rim, height + rim})) & visible;
    if (!piece.box.empty()) pieces.push_back(std::move(piece));
}

void add(Piece piece, const Gallery::Picture& picture, const PixelBox& visible, std::vector<Piece>& pieces) {
    const PixelBox& box = picture.box;
    piece.picture = picture.pixels;
    piece.place = picture.place * Matrix::moved(box.left, box.top);
    piece.exact = picture.exact;
    add(std::move(piece), box.width(), box.height(), visible, pieces);
}

// Whether rectangles stay upright.
bool isLevel(const Matrix& m) {
    const double little = 1e-6 * (std::abs(m.a) + std::abs(m.b) + std::abs(m.c) + std::abs(m.d));
    return (std::abs(m.b) < little && std::abs(m.c) < little) || (std::abs(m.a) < little && std::abs(m.d) < little);
}

bool isRectangle(const Art& art) {
    if (art.figures.size() != 1 || art.figures[0].isStroke) return false;
    const Path& path = art.figures[0].path;
    const std::vector<Point>& p = path.points;
    if (p.size() != 4 && !(p.size() == 5 && p[4] == p[0])) return false;
    if (path.steps.size() != p.size() ||
        std::count(path.steps.begin(), path.steps.end(), Path::Line) != int(p.size()) - 1)
        return false;
    const bool upright = (p[0].x == p[1].x && p[1].y == p[2].y) || (p[0].y == p[1].y && p[1].x == p[2].x);
    return upright && p[0] + p[2] == p[1] + p[3];
}

// Whether it can be painted at all.
bool isShown(const Matrix& m) { return m.invertible() && std::abs(m.x) < 1e9 && std::abs(m.y) < 1e9; }

} // namespace

Composition::Composition(const DrawList& list, const PixelBox& target, Quality quality, Gallery* gallery)
    : list_(list), quality_(quality) {
    pieces_ = readGroup({.visible = target, .gallery = gallery});
    prepare();
}

void Composition::paint(Pixels& onto) const { paintPieces(pieces_, onto.box(), onto); }

void Composition::prepare() {
    inParallel(int(arts_.size()), [this](int i) {
        const ArtToPaint& art = arts_[size_t(i)];
        *art.onto = Pixels(art.box.width(), art.box.height());
        rasterize(*art.art, Matrix::moved(-art.box.left, -art.box.top) * art.matrix, art.look, *art.onto);
    });
    for (const ObjectToFilter& object : objects_) {
        *object.onto = Pixels(object.box.width(), object.box.height());
        paintPieces(object.group, object.box, *object.onto);
        applyFilters(*object.onto, *object.filters, list_.scale);
    }
}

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

void Composition::skipGroup() {
    for (int depth = 1; depth > 0 && next_ < list_.commands.size(); ++next_) {
        const DrawList::Kind kind = list_.commands[next_].kind;
        if (kind == DrawList::Kind::Layer || kind == DrawList::Kind::Mask) ++depth;
        if (kind == DrawList::Kind::End) --depth;
    }
}

void Composition::readArt(const DrawList::Command& command, const Reading& how, std::vector<Piece>& pieces) {
    const Matrix matrix = how.shift * command.matrix;
    if (!command.art || !isShown(matrix)) return;
    const PixelBox seen = boxOf(*command.art, matrix, list_.scale) & how.visible;
    if (seen.empty()) return;
    Piece piece;
    if (!how.silhouette) setColor(piece, command.color);
    ArtLook look{quality_, piece.color, how.silhouette, list_.scale};
    const Gallery::Picture picture = how.gallery
                                         ? how.gallery->art(command.art, matrix, look, how.visible)
                                         : Gallery::Picture{std::make_shared<Pixels>(), seen, matrix, {}, look.color};
    look.color = picture.color;
    if (picture.fresh) arts_.push_back({command.art, picture.paint, look, picture.box, picture.pixels});
    if (piece.color == picture.color) piece.color = {};
    add(std::move(piece), picture, how.visible, pieces);
}

void Composition::readPicture(const DrawList::Command& command, const Reading& how, std::vector<Piece>& pieces) {
    const Matrix matrix = how.shift * command.matrix;
    if (!command.picture || command.picture->data.empty() || !isShown(matrix)) return;
    Piece piece;
    piece.picture = command.picture;
    piece.place = matrix;
    piece.smooth = command.smooth && quality_ != Quality::Low;
    if (how.silhouette) { // a mask lets its whole box through
        static const auto whole = std::make_shared<const Pixels>(1, 1, 0xFF000000);
        piece.picture = whole;
        piece.place = matrix * Matrix::scaled(command.picture->width, command.picture->height);
    } else {
        setColor(piece, command.color);
        piece.exact = matrix == Matrix::moved(std::floor(matrix.x), std::floor(matrix.y));
        // The edges of a turned picture are smoothed. Those of level ones stay hard, so that neighbours fit together.
        if (piece.smooth && !isLevel(matrix)) piece.outside = Sampler::Nothing;
    }
    const Pixels& pixels = *piece.picture;
    add(std::move(piece), pixels.width, pixels.height, how.visible, pieces);
}

void Composition::readLayer(const DrawList::Command& command, const Reading& how, std::vector<Piece>& pieces) {
    Piece piece;
    if (!how.silhouette) {
        piece.blend = command.layer.blend;
        setColor(piece, command.color);
        // A plain layer of an object only asks to be painted as a picture of its own, like one with filters.
        const Filters* const filters = command.layer.filters;
        if (filters && (!filters->empty() || piece.blend == Blend::Normal))
            return readFiltered(command, how, std::move(piece), pieces);
    }
    readWhole(how, std::move(piece), pieces);
}

void Composition::readWhole(const Reading& how, Piece piece, std::vector<Piece>& pieces) {
    piece.group = readGroup(how);
    piece.box = around(piece.group);
    if (!piece.box.empty()) pieces.push_back(std::move(piece));
}

void Composition::readFiltered(const DrawList::Command& command, const Reading& how, Piece piece,
                               std::vector<Piece>& pieces) {
    const DrawList::Layer& layer = command.layer;
    const Matrix matrix = how.shift * command.matrix;
    const Bounds bounds = matrix.apply(layer.bounds);
    if (bounds.empty() || !isShown(matrix) || !isShown(Matrix::moved(bounds.left, bounds.top))) return skipGroup();

    // The object is shifted so that its corner stands on a whole pixel: moved about, it looks the same.
    const int x = int(std::round(bounds.left)), y = int(std::round(bounds.top));
    const Matrix shift = Matrix::moved(x - bounds.left, y - bounds.top);
    const auto filtered = [&](const PixelBox& box) { return filteredBox(*layer.filters, box, list_.scale); };
    const PixelBox whole = filtered(pixelsAround(shift.apply(bounds), 1)).moved(-x, -y);
    const PixelBox seen = filtered(how.visible.moved(-x, -y)) & whole;
    if (seen.empty()) return skipGroup();
    if (!isQuick(*layer.filters, seen)) return readWhole(how, std::move(piece), pieces);

    Gallery::Picture picture = how.gallery && layer.object
                                   ? how.gallery->object(layer.object, layer.look, matrix,
                                                         {.quality = quality_, .unit = list_.scale}, whole, seen)
                                   : Gallery::Picture{std::make_shared<Pixels>(), seen};
    picture.place = Matrix::moved(x, y);
    if (picture.fresh) {
        const PixelBox box = picture.box.moved(x, y);
        std::vector<Piece> group = readGroup({.shift = shift * how.shift, .visible = box});
        objects_.push_back({std::move(group), layer.filters, box, picture.pixels});
    } else {
        skipGroup();
    }
    add(std::move(piece), picture, how.visible, pieces);
}

// The box of a mask that is just an upright rectangle. Its content needs no group then, only less room.
std::optional<PixelBox> Composition::rectangleMask(const Matrix& shift) const {
    if (next_ + 1 >= list_.commands.size() || list_.commands[next_ + 1].kind != DrawList::Kind::Masked) return {};
    const DrawList::Command& mask = list_.commands[next_];
    const Matrix matrix = shift * mask.matrix;
    if (mask.kind != DrawList::Kind::Art || !mask.art || !isLevel(matrix) || !isRectangle(*mask.art)) return {};
    const Bounds box = matrix.apply(mask.art->fillBounds);
    const auto firstCentre = [](double edge) { return toPixel(std::ceil(edge - 0.5)); };
    return PixelBox{firstCentre(box.left), firstCentre(box.top), firstCentre(box.right), firstCentre(box.bottom)};
}

void Composition::readMask(const Reading& how, std::vector<Piece>& pieces) {
    if (const auto box = rectangleMask(how.shift)) {
        next_ += 2;
        Reading inside = how;
        inside.visible = how.visible & *box;
        for (Piece& piece : readGroup(inside)) pieces.push_back(std::move(piece));
        return;
    }
    Piece piece;
    Reading mask = how;
    mask.silhouette = true;
    piece.masked = true;
    piece.mask = readGroup(mask);
    piece.group = readGroup(how);
    piece.box = around(piece.group) & around(piece.mask);
    if (!piece.box.empty()) pieces.push_back(std::move(piece));
}

} // namespace platform
