/*
 * Turns a draw list into a tree of pieces and paints them. The constructor reads the commands
 * recursively through the shared cursor next_, and each reader must leave it just behind what it
 * consumed. Reading paints nothing: it queues raster and filter jobs whose target images the
 * pieces already share. runJobs then fills those images, after which the pieces can be painted
 * onto pixels or into a retained frame. A cache, if given, supplies images from earlier
 * compositions, which need no job.
 */
#include "platform/paint/Composition.h"

#include "platform/base/workers.h"
#include "platform/paint/RetainedFrame.h"
#include "platform/paint/filtering.h"

namespace platform {

namespace {

PixelBox unionOf(const std::vector<Piece>& pieces) {
    PixelBox all;
    for (const Piece& piece : pieces) all = all | piece.box;
    return all;
}

// A transform's plain opacity becomes the piece's alpha, which is much cheaper to apply.
void setColor(Piece& piece, ColorTransform color) {
    if (color.alphaFactor >= 0 && color.alphaFactor <= 1 && color.alphaOffset == 0) {
        // A factor of 0.5 becomes 128. A factor outside 0 to 1, or an offset, stays in the colour
        // transform.
        piece.alpha = uint32_t(color.alphaFactor * 255 + 0.5f);
        color.alphaFactor = 1;
    }
    piece.color = color;
}

// Clips a piece that has its image and transform, and adds it unless it is off screen.
void add(Piece piece, double width, double height, const PixelBox& visible, std::vector<Piece>& pieces) {
    const double fringe = piece.outside == Sampler::Nothing ? 0.5 : 0; // The anti-aliased edge is half a pixel wide.
    piece.box = pixelsAround(piece.toTarget.apply(Bounds{-fringe, -fringe, width + fringe, height + fringe})) & visible;
    if (!piece.box.empty()) pieces.push_back(std::move(piece));
}

void add(Piece piece, const RasterCache::Raster& picture, const PixelBox& visible, std::vector<Piece>& pieces) {
    const PixelBox& box = picture.box;
    piece.picture = picture.pixels;
    // The image's first pixel lies at the box's corner, not at the raster's origin.
    piece.toTarget = picture.toTarget * Matrix::moved(box.left, box.top);
    piece.pixelAligned = picture.pixelAligned;
    add(std::move(piece), box.width(), box.height(), visible, pieces);
}

// Returns whether the matrix keeps rectangles axis-aligned.
bool isAxisAligned(const Matrix& m) {
    // The tolerance grows with the matrix, so the test works at any scale. The second alternative
    // below accepts quarter turns, where a and d vanish.
    const double epsilon = 1e-6 * (std::abs(m.a) + std::abs(m.b) + std::abs(m.c) + std::abs(m.d));
    return (std::abs(m.b) < epsilon && std::abs(m.c) < epsilon) || (std::abs(m.a) < epsilon && std::abs(m.d) < epsilon);
}

bool isRectangle(const Art& art) {
    if (art.figures.size() != 1 || art.figures[0].isStroke) return false;
    const Path& path = art.figures[0].path;
    const std::vector<Point>& p = path.points;
    if (p.size() != 4 && !(p.size() == 5 && p[4] == p[0])) return false;
    // A curve takes two points, so equal counts of steps and points rule curves out, leaving one
    // move and otherwise lines.
    if (path.steps.size() != p.size() ||
        std::count(path.steps.begin(), path.steps.end(), Path::Line) != int(p.size()) - 1)
        return false;
    const bool axisAligned = (p[0].x == p[1].x && p[1].y == p[2].y) || (p[0].y == p[1].y && p[1].x == p[2].x);
    // Equal sums of opposite corners make it a parallelogram, and two axis-aligned edges make that
    // a rectangle. For (0,0), (4,0), (4,3), (0,3) both sums are (4,3).
    return axisAligned && p[0] + p[2] == p[1] + p[3];
}

// A map pays only for a large image that is shown again and again, so a composition without a cache has none.
void addOpacityMaps(std::vector<Piece>& pieces, RasterCache& cache) {
    constexpr size_t largeImage = 128 * 128;
    for (Piece& piece : pieces) {
        if (piece.picture && piece.picture->data.size() >= largeImage)
            piece.opacity = &cache.opacityOf(piece.picture, piece.revision);
        addOpacityMaps(piece.group, cache);
    }
}

// Returns whether a picture is shown pixel by pixel, but for a deviation that is too small to be seen.
bool isPixelAligned(const Matrix& m, const Pixels& picture) {
    constexpr double unseen = 1. / 256;
    // Scale errors add up across the image: a factor of 1.00001 shifts the far edge by 0.001
    // pixels at a width of 100, which passes, but by 0.01 at 1000, which does not.
    const double width = picture.width, height = picture.height;
    return std::abs(m.x - std::round(m.x)) + std::abs(m.a - 1) * width + std::abs(m.c) * height < unseen &&
           std::abs(m.y - std::round(m.y)) + std::abs(m.d - 1) * height + std::abs(m.b) * width < unseen;
}

// Rejects singular matrices and translations that would overflow pixel coordinates.
bool isRenderable(const Matrix& m) { return m.invertible() && std::abs(m.x) < 1e9 && std::abs(m.y) < 1e9; }

} // namespace

Composition::Composition(const DrawList& list, const PixelBox& target, Quality quality, RasterCache* cache)
    : list_(list), quality_(quality) {
    // The order matters: reading queues the jobs, the jobs give new images their size and pixels,
    // and the opacity maps need both.
    pieces_ = readGroup({.visible = target, .cache = cache});
    runJobs();
    if (cache) addOpacityMaps(pieces_, *cache);
}

void Composition::paint(Pixels& onto) const { paintPieces(pieces_, onto.box(), onto); }

int64_t Composition::paint(RetainedFrame& frame) const {
    // A repainted image can be the same object as before, so its pointer alone does not tell the
    // frame that its pixels are new.
    std::vector<const Pixels*> redrawn;
    for (const RasterJob& job : rasterJobs_) redrawn.push_back(job.onto.get());
    for (const FilterJob& job : filterJobs_) redrawn.push_back(job.onto.get());
    return frame.update(pieces_, redrawn);
}

void Composition::runJobs() {
    // Filter jobs may show these rasters, so all of them must be finished before the loop below
    // starts.
    inParallel(int(rasterJobs_.size()), [this](int i) {
        const RasterJob& art = rasterJobs_[size_t(i)];
        *art.onto = Pixels(art.box.width(), art.box.height());
        // The shift puts the box's top left corner at pixel (0, 0) of the image.
        rasterize(*art.art, Matrix::moved(-art.box.left, -art.box.top) * art.matrix, art.options, *art.onto);
    });
    // These run one after another in the order they were queued, because an outer layer shows the
    // results of the layers inside it.
    for (const FilterJob& object : filterJobs_) {
        *object.onto = Pixels(object.box.width(), object.box.height());
        paintPieces(object.group, object.box, *object.onto);
        applyFilters(*object.onto, *object.filters, list_.scale);
    }
}

std::vector<Piece> Composition::readGroup(const Context& context) {
    std::vector<Piece> pieces;
    // Reads up to and including the marker that ends the group. A mask's shapes end at Masked and
    // its content at End, so readMask calls this twice. A list that stops early ends all open
    // groups.
    while (next_ < list_.commands.size()) {
        const DrawList::Command& command = list_.commands[next_++];
        switch (command.kind) {
        case DrawList::Kind::Art: readArt(command, context, pieces); break;
        case DrawList::Kind::Picture: readPicture(command, context, pieces); break;
        case DrawList::Kind::Custom: readCustom(command, context, pieces); break;
        case DrawList::Kind::Layer: readLayer(command, context, pieces); break;
        case DrawList::Kind::Mask: readMask(context, pieces); break;
        case DrawList::Kind::Masked:
        case DrawList::Kind::End: return pieces;
        }
    }
    return pieces;
}

void Composition::skipGroup() {
    // The opening command has already been consumed, so the depth starts at 1. With Art, Layer,
    // Art, End, End it goes 1, 2, 2, 1, 0, and the cursor stops behind the second End. Masked does
    // not change the depth, since it only divides a group.
    for (int depth = 1; depth > 0 && next_ < list_.commands.size(); ++next_) {
        const DrawList::Kind kind = list_.commands[next_].kind;
        if (kind == DrawList::Kind::Layer || kind == DrawList::Kind::Mask) ++depth;
        if (kind == DrawList::Kind::End) --depth;
    }
}

void Composition::readArt(const DrawList::Command& command, const Context& context, std::vector<Piece>& pieces) {
    const Matrix matrix = context.shift * command.matrix;
    if (!command.art || !isRenderable(matrix)) return;
    // Transparent fills count in a silhouette, and a positive alpha offset can make them visible,
    // so the art is then used whole.
    const bool wholly = !context.cache || context.silhouette || command.color.alphaOffset > 0;
    const SharedArt art = wholly ? command.art : context.cache->visiblePart(command.art);
    const PixelBox clipped = boxOf(*art, matrix, list_.scale) & context.visible;
    if (clipped.empty()) return;
    Piece piece;
    // Splitting off the opacity first keeps it out of the raster options, so a fade does not ask
    // for a different raster.
    if (!context.silhouette) setColor(piece, command.color);
    RasterOptions options{quality_, piece.color, context.silhouette, list_.scale};
    const RasterCache::Raster picture =
        context.cache ? context.cache->art(art, matrix, options, context.visible)
                      : RasterCache::Raster{std::make_shared<Pixels>(), clipped, matrix, {}, options.color};
    // The raster may have been given another colour than the one requested, and the job must paint
    // with that one.
    options.color = picture.color;
    if (picture.needsPaint) rasterJobs_.push_back({art, picture.toRaster, options, picture.box, picture.pixels});
    // A colour that is already in the raster must not be applied again. If they differ, the piece
    // keeps its colour and is tinted when it is painted.
    if (piece.color == picture.color) piece.color = {};
    add(std::move(piece), picture, context.visible, pieces);
}

void Composition::readPicture(const DrawList::Command& command, const Context& context, std::vector<Piece>& pieces) {
    const Matrix matrix = context.shift * command.matrix;
    if (!command.picture || command.picture->data.empty() || !isRenderable(matrix)) return;
    Piece piece;
    piece.picture = command.picture;
    piece.revision = command.pictureRevision;
    piece.toTarget = matrix;
    piece.smooth = command.smooth && quality_ != Quality::Low;
    if (context.silhouette) { // As a mask, an image counts as its opaque bounding box.
        // One opaque pixel, stretched to the picture's size by the matrix below, serves all
        // silhouettes.
        static const auto whole = std::make_shared<const Pixels>(1, 1, 0xFF000000);
        piece.picture = whole;
        piece.toTarget = matrix * Matrix::scaled(command.picture->width, command.picture->height);
    } else {
        setColor(piece, command.color);
        piece.pixelAligned = isPixelAligned(matrix, *command.picture);
        // Removes the tiny remaining deviation, so that the picture moves by whole pixels.
        if (piece.pixelAligned) piece.toTarget = Matrix::moved(std::round(matrix.x), std::round(matrix.y));
        // Rotated images get anti-aliased edges. Axis-aligned ones keep hard edges, so that tiles meet without seams.
        if (piece.smooth && !isAxisAligned(matrix)) piece.outside = Sampler::Nothing;
    }
    // This refers to the image, not to the piece's pointer, so it can still be used when the piece
    // is moved away below.
    const Pixels& pixels = *piece.picture;
    // An untinted picture that is shown pixel by pixel gains nothing from a prepared copy.
    const bool copied = piece.pixelAligned && piece.color.plain();
    if (!copied && piece.smooth && !context.silhouette && context.cache && addResting(command, context, piece, pieces))
        return;
    add(std::move(piece), pixels.width, pixels.height, context.visible, pieces);
}

// Adds a picture at rest as a copy that is ready to be shown, with its transform and tint applied.
bool Composition::addResting(const DrawList::Command& command, const Context& context, const Piece& piece,
                             std::vector<Piece>& pieces) {
    const RasterOptions options{.quality = quality_, .color = piece.color, .unit = list_.scale};
    const auto copy = context.cache->picture(command.pictureRevision, *piece.picture, piece.toTarget, options);
    // Without a copy the caller adds the picture itself.
    if (!copy) return false;
    if (copy->needsPaint) {
        // Job entries hold a pointer to their filters and run after this function has returned, so
        // the empty list must be static.
        static const Filters none;
        Piece original = piece;
        // The copy is drawn at full opacity and the alpha is applied when it is shown. Otherwise
        // an alpha of 128 would count twice and leave about a quarter.
        original.alpha = 255;
        original.toTarget = copy->toTarget * copy->toRaster;
        original.box = copy->box.moved(int(copy->toTarget.x), int(copy->toTarget.y));
        const PixelBox box = original.box;
        filterJobs_.push_back({{std::move(original)}, &none, box, copy->pixels});
    }
    // The tint is already in the copy, so the new piece carries nothing but the alpha.
    add({.alpha = piece.alpha}, *copy, context.visible, pieces);
    return true;
}

void Composition::readCustom(const DrawList::Command& command, const Context& context, std::vector<Piece>& pieces) {
    // Custom content is moved by whole pixels, and the rest of the matrix is not used.
    const int x = int(std::round(context.shift.x)), y = int(std::round(context.shift.y));
    Piece piece{.box = command.custom->box.moved(x, y) & context.visible,
                .revision = command.custom->revision,
                .toTarget = Matrix::moved(x, y),
                .custom = command.custom.get()};
    if (piece.box.empty()) return;
    if (context.silhouette || command.color.plain()) return pieces.push_back(std::move(piece));
    // The tint goes to a group around the custom piece, which itself stays untinted.
    Piece tinted{.box = piece.box, .group = {piece}};
    setColor(tinted, command.color);
    pieces.push_back(std::move(tinted));
}

void Composition::readLayer(const DrawList::Command& command, const Context& context, std::vector<Piece>& pieces) {
    Piece piece;
    // For a silhouette just the shape matters, so blend mode, colour and filters are ignored.
    if (!context.silhouette) {
        piece.blend = command.layer.blend;
        setColor(piece, command.color);
        // A normal layer without filters asks to be cached as a bitmap, which takes the filter path.
        const Filters* const filters = command.layer.filters;
        if (filters && (!filters->empty() || piece.blend == Blend::Normal))
            return readFiltered(command, context, std::move(piece), pieces);
    }
    readUnfiltered(context, std::move(piece), pieces);
}

void Composition::readUnfiltered(const Context& context, Piece piece, std::vector<Piece>& pieces) {
    // The group must be read even if nothing of it is visible, because this moves the cursor past
    // its end.
    piece.group = readGroup(context);
    piece.box = unionOf(piece.group);
    // This also ensures that the group has a first piece to look at below.
    if (piece.box.empty()) return;
    // A single image blends by itself, without being rendered offscreen.
    if (Piece& image = piece.group.front(); piece.group.size() == 1 && image.picture && image.blend == Blend::Normal &&
                                            piece.alpha == 255 && piece.color.plain()) {
        // The image takes over the layer's blend mode. The layer's alpha and colour have nowhere
        // to go, which is why the shortcut requires them to be neutral.
        image.blend = piece.blend;
        pieces.push_back(std::move(image));
        return;
    }
    pieces.push_back(std::move(piece));
}

void Composition::readFiltered(const DrawList::Command& command, const Context& context, Piece piece,
                               std::vector<Piece>& pieces) {
    const DrawList::Layer& layer = command.layer;
    const Matrix matrix = context.shift * command.matrix;
    const Bounds bounds = matrix.apply(layer.bounds);
    // Leaving before the group has been read requires skipGroup, or the layer's content would be
    // read as part of its parent.
    if (bounds.empty() || !isRenderable(matrix) || !isRenderable(Matrix::moved(bounds.left, bounds.top)))
        return skipGroup();

    // The layer is snapped to the pixel grid, so that its cached image stays valid when it moves.
    const int x = int(std::round(bounds.left)), y = int(std::round(bounds.top));
    // With a left edge at 10.3, x is 10 and the content is shifted by -0.3. The whole part of the
    // position goes into the piece's transform instead.
    const Matrix shift = Matrix::moved(x - bounds.left, y - bounds.top);
    const auto filtered = [&](const PixelBox& box) { return filteredBox(*layer.filters, box, list_.scale); };
    // The box is relative to the snapped corner, so it does not change when the layer moves by
    // whole pixels. It includes a margin of one pixel and the reach of the filters.
    const PixelBox whole = filtered(pixelsAround(shift.apply(bounds), 1)).moved(-x, -y);
    // The visible area is widened by the filters too, because content just outside it can spread
    // into view.
    const PixelBox clipped = filtered(context.visible.moved(-x, -y)) & whole;
    if (clipped.empty()) return skipGroup();
    // A layer that is too costly to filter is still shown, but without its filters.
    if (!isWithinFilterBudget(*layer.filters, clipped, context.visible))
        return readUnfiltered(context, std::move(piece), pieces);

    RasterCache::Raster picture =
        context.cache && layer.object
            ? context.cache->object(layer.object, layer.revision, matrix, {.quality = quality_, .unit = list_.scale},
                                    whole, clipped)
            : RasterCache::Raster{std::make_shared<Pixels>(), clipped};
    // A cached image may have been made at another position, so it is placed anew.
    picture.toTarget = Matrix::moved(x, y);
    if (picture.needsPaint) {
        const PixelBox box = picture.box.moved(x, y);
        // The content is read without a cache, since its result is kept in the layer's own image.
        // Reading it before the job is queued puts the jobs of inner layers first, as runJobs
        // requires.
        std::vector<Piece> group = readGroup({.shift = shift * context.shift, .visible = box});
        filterJobs_.push_back({std::move(group), layer.filters, box, picture.pixels});
    } else {
        // The image is reused, so the content is passed over.
        skipGroup();
    }
    add(std::move(piece), picture, context.visible, pieces);
}

// Returns the box of a mask that is one axis-aligned rectangle. Such a mask is a scissor rectangle and needs no
// offscreen buffer.
std::optional<PixelBox> Composition::rectangleMask(const Matrix& shift) const {
    // The mask must be a single command directly followed by Masked. This function leaves the
    // cursor alone, so the caller can still read the mask the general way.
    if (next_ + 1 >= list_.commands.size() || list_.commands[next_ + 1].kind != DrawList::Kind::Masked) return {};
    const DrawList::Command& mask = list_.commands[next_];
    const Matrix matrix = shift * mask.matrix;
    if (mask.kind != DrawList::Kind::Art || !mask.art || !isAxisAligned(matrix) || !isRectangle(*mask.art)) return {};
    const Bounds box = matrix.apply(mask.art->fillBounds);
    // A pixel belongs to the mask if its centre does: a left edge at 2.5 starts at pixel 2, one at
    // 2.6 at pixel 3. Right and bottom edges are rounded alike but are exclusive, so adjoining
    // masks neither overlap nor leave a gap.
    const auto firstCentre = [](double edge) { return toPixel(std::ceil(edge - 0.5)); };
    return PixelBox{firstCentre(box.left), firstCentre(box.top), firstCentre(box.right), firstCentre(box.bottom)};
}

void Composition::readMask(const Context& context, std::vector<Piece>& pieces) {
    if (const auto box = rectangleMask(context.shift)) {
        // Skips the rectangle and the Masked marker, so that the content comes next.
        next_ += 2;
        Context inside = context;
        inside.visible = context.visible & *box;
        // The content joins the parent's pieces directly, since the smaller visible box already
        // clips it.
        for (Piece& piece : readGroup(inside)) pieces.push_back(std::move(piece));
        return;
    }
    Piece piece;
    Context mask = context;
    mask.silhouette = true;
    piece.masked = true;
    // The mask comes before its content in the list, so the two groups must be read in this order.
    piece.mask = readGroup(mask);
    piece.group = readGroup(context);
    // Content shows where both overlap, so an empty mask hides it all.
    piece.box = unionOf(piece.group) & unionOf(piece.mask);
    if (!piece.box.empty()) pieces.push_back(std::move(piece));
}

} // namespace platform
