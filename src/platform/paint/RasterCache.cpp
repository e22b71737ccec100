/*
 * Hands out images for art, pictures and objects, and tells the caller through `needsPaint` when
 * to rasterise one. Art that is new, at rest or already known at its exact placement gets an exact
 * raster; moving art gets a sprite, an upright image that is resampled to its place. Lookups stamp
 * what they use with the current frame. endPaint evicts by these stamps and by the byte count. An
 * image is handed out before it is painted and counts as ready in the next lookup, so the caller
 * must not skip the painting.
 */
#include "platform/paint/RasterCache.h"

#include <algorithm>
#include <bit>
#include <utility>

namespace platform {

namespace {

constexpr size_t budgetBytes = 128 << 20;
// At 4 bytes a pixel this is 32 MiB, a quarter of the budget.
constexpr double largeArt = 8 << 20;    // Art with more pixels is rasterised only where it is visible.
constexpr uint32_t framesUntilRest = 6; // Frames without movement until art counts as at rest.
constexpr uint32_t framesToLive = 120;  // Frames that an entry survives unused, once it has had a hit.
constexpr double subpixelSteps = 256;   // The subpixel positions that the key distinguishes.

constexpr uint64_t pictureKeys = 1ull << 62; // Tells the revisions of images from the numbers of art.

struct Position {
    Matrix subpixel; // The transform, moved to within one pixel of the origin.
    int left, top;
};

// Art at x = 10.25 and at 57.25 gets the same subpixel matrix and so can share a raster. Rounding
// comes before the floor, or 2.999 would give 2 and a rest of 1. For x = −0.3, `left` is −1 and
// the rest 179/256.
Position splitPosition(const Matrix& m) {
    const double x = std::round(m.x * subpixelSteps) / subpixelSteps,
                 y = std::round(m.y * subpixelSteps) / subpixelSteps;
    const int left = int(std::floor(x)), top = int(std::floor(y));
    return {{m.a, m.b, m.c, m.d, x - left, y - top}, left, top};
}

bool isTransparent(const Figure& figure) {
    const Fill& fill = figure.isStroke ? figure.stroke.fill : figure.fill;
    return fill.kind == Fill::Solid && alphaOf(fill.color) == 0;
}

// Computed as double, because the product of two clamped sides can exceed an int.
double area(const PixelBox& box) { return double(box.width()) * box.height(); }
size_t bytesOf(const PixelBox& box) { return size_t(box.width()) * size_t(box.height()) * sizeof(uint32_t); }

} // namespace

size_t RasterCache::Hash::operator()(const Key& s) const {
    uint64_t hash = s.object * 0x9E3779B97F4A7C15 ^ s.revision;
    for (double value : {s.matrix.a, s.matrix.b, s.matrix.c, s.matrix.d, s.matrix.x, s.matrix.y,
                         double(s.options.color.redOffset), double(s.options.color.redFactor)})
        hash = (std::rotl(hash, 23) ^ std::bit_cast<uint64_t>(value)) * 0x9E3779B97F4A7C15;
    // Multiplication carries differences towards the high bits only, so they are folded back into
    // the low ones.
    return hash ^ hash >> 32;
}

SharedArt RasterCache::visiblePart(const SharedArt& art) {
    if (std::ranges::none_of(art->figures, isTransparent)) return art;
    // The reduced copy is kept in the record because art is recognised by its address: a new copy
    // in every frame would never find its rasters.
    SharedArt& visible = recordOf(art).visiblePart;
    if (!visible) {
        auto part = std::make_shared<Art>(*art);
        std::erase_if(part->figures, isTransparent);
        part->measure();
        visible = part;
    }
    return visible;
}

RasterCache::ArtRecord& RasterCache::recordOf(const SharedArt& art) {
    ArtRecord& record = arts_[art.get()];
    // A fresh record has id 0. An expired one belonged to art that is gone and whose address has
    // been reused; the new id keeps the old art's entries from matching.
    if (record.id == 0 || record.art.expired()) record = {.art = art, .id = ++lastId_, .first = frame_};
    record.last = frame_;
    return record;
}

RasterCache::Entry& RasterCache::touch(const Key& key) {
    Entry& entry = entries_[key];
    if (entry.first == 0) entry.first = frame_;
    entry.last = frame_;
    return entry;
}

RasterCache::Entry* RasterCache::find(const Key& key) {
    const auto found = entries_.find(key);
    // endPaint can take an entry's pixels and leave the entry, which then counts as missing.
    if (found == entries_.end() || !found->second.pixels) return nullptr;
    found->second.last = frame_;
    return &found->second;
}

// What moves leaves a placement behind in every frame, so they are kept in a table of a fixed size, where the oldest of
// a row gives way.
bool RasterCache::isAtRest(const Key& key) {
    const uint64_t hash = Hash()(key);
    auto& row = placements_[hash % placements_.size()];
    auto known = std::ranges::find(row, hash, &Placement::hash);
    if (known == row.end()) known = std::ranges::min_element(row, {}, &Placement::last);
    // A count restarts when its row gives way to another hash or when a placement was not asked
    // about for two whole frames: last seen in frame 10, it goes on in 12 but starts anew in 13.
    if (known->hash != hash || known->last + 2 < frame_) *known = {.hash = hash, .first = frame_};
    known->last = frame_;
    // A placement first seen in frame 10 is at rest from frame 16.
    return frame_ - known->first >= framesUntilRest;
}

RasterCache::Raster RasterCache::art(const SharedArt& art, const Matrix& matrix, const RasterOptions& options,
                                     const PixelBox& visible) {
    const auto [subpixel, left, top] = splitPosition(matrix);
    // Both boxes are relative to the whole-pixel offset, which `toTarget` adds back at the end.
    const PixelBox whole = boxOf(*art, subpixel, options.unit), needed = whole & visible.moved(-left, -top);

    ArtRecord& record = recordOf(art);
    const Key key{record.id, 0, subpixel, options};
    const Entry* const known = find(key);
    // Art first seen in this frame is rasterised exactly at once, as it may well stand still.
    // Later, a placement without a raster gets a sprite until it has rested.
    if (!known && record.first < frame_ && !isAtRest(key)) return spriteRaster(record, *art, matrix, options, visible);
    // Art that scrolls on by whole pixels is rasterised whole, instead of part by part.
    const bool scrolls = known && !known->box.contains(needed) && area(whole) <= largeArt;
    Entry& entry = touch(key);
    Raster raster = exactRaster(entry, subpixel, whole, scrolls ? whole : needed);
    // Sprites are compared by their two scales alone, so a rotated, skewed or mirrored raster
    // cannot serve as one.
    const bool axisAligned = subpixel.b == 0 && subpixel.c == 0 && subpixel.a > 0 && subpixel.d > 0;
    // The sprite copies the entry but shares its pixels, so the caller's one painting fills both.
    if (raster.needsPaint && axisAligned)
        record.sprites.push_back({subpixel, options, whole, entry}); // Reused once it moves.
    raster.toTarget = Matrix::moved(left, top);
    raster.color = options.color;
    return raster;
}

std::optional<RasterCache::Raster> RasterCache::picture(uint64_t revision, const Pixels& pixels, const Matrix& matrix,
                                                        const RasterOptions& options) {
    constexpr double largest = 1 << 17; // A larger image would take more memory than it saves time.
    const auto [subpixel, left, top] = splitPosition(matrix);
    const PixelBox whole = pixelsAround(subpixel.apply(Bounds{0, 0, double(pixels.width), double(pixels.height)}), 0.5);
    // Revision 0 is never cached. The area includes the half-pixel margin; 400 by 400 pixels is
    // already too large.
    if (revision == 0 || area(whole) > largest) return {};
    const Key key{pictureKeys | revision, 0, subpixel, options};
    // No result means that the caller has to draw the picture itself, as it does while the picture
    // moves.
    if (!find(key) && !isAtRest(key)) return {};
    Raster raster = exactRaster(touch(key), subpixel, whole, whole);
    raster.toTarget = Matrix::moved(left, top);
    return raster;
}

RasterCache::Raster RasterCache::object(uint64_t object, uint64_t revision, const Matrix& matrix,
                                        const RasterOptions& options, const PixelBox& whole, const PixelBox& needed) {
    // The translation is left out of the key, so moving an object does not repaint it. `whole` and
    // `needed` are therefore relative to the object's origin, and placing the raster is up to the
    // caller.
    const Matrix linear{matrix.a, matrix.b, matrix.c, matrix.d, 0, 0};
    // The complement sets the top bits of small numbers, which keeps objects apart from art and
    // pictures in the same table.
    return exactRaster(touch({~object, revision, linear, options}), linear, whole, needed);
}

RasterCache::Raster RasterCache::exactRaster(Entry& entry, const Matrix& matrix, const PixelBox& whole,
                                             const PixelBox& needed) {
    const bool needsPaint = !entry.pixels || !entry.box.contains(needed);
    if (needsPaint) {
        // If 100,000 pixels are needed, a whole of 205,000 is rasterised entirely, but of 300,000
        // just the needed part and 256 pixels around it, which leaves room to scroll.
        entry.box = area(whole) < 2 * area(needed) + 10'000 ? whole : needed.grown(256) & whole;
        // A new image replaces the old one instead of being painted over, because a sprite may
        // still share the old one. `bytes_` keeps counting the old one until endPaint adds up
        // afresh.
        entry.pixels = std::make_shared<Pixels>();
        bytes_ += bytesOf(entry.box);
    }
    return {.pixels = entry.pixels, .box = entry.box, .toRaster = matrix, .needsPaint = needsPaint};
}

// Returns whether the tint was also used in an earlier frame. An animated tint is applied while compositing instead of
// being baked into the image.
bool RasterCache::isStableTint(ArtRecord& record, const ColorTransform& color) const {
    if (color.plain()) return true;
    if (const auto seen = std::ranges::find(record.tints, color, &Tint::color); seen != record.tints.end()) {
        seen->last = frame_;
        // A tint counts as stable from its second frame on.
        return seen->first < frame_;
    }
    // Tints not used in this frame or the one before are forgotten, so an animated tint does not
    // lengthen the list without end.
    std::erase_if(record.tints, [this](const Tint& seen) { return seen.last + 1 < frame_; });
    record.tints.push_back({color, frame_, frame_});
    return false;
}

RasterCache::Raster RasterCache::spriteRaster(ArtRecord& record, const Art& art, const Matrix& matrix,
                                              RasterOptions options, const PixelBox& visible) {
    // Without the tint in `options`, one sprite serves all the colours of an animation. The
    // returned `color` tells the caller what is baked in.
    if (!isStableTint(record, options.color)) options.color = {};
    const double scaleX = std::hypot(matrix.a, matrix.b), scaleY = std::hypot(matrix.c, matrix.d);
    const Bounds target{double(visible.left), double(visible.top), double(visible.right), double(visible.bottom)};
    // Maps the visible area from the target back to the art and on into the sprite's pixels.
    const auto visibleIn = [&](const Matrix& sprite) {
        return pixelsAround((sprite * matrix.inverted()).apply(target), 1);
    };
    const auto fits = [&](const Sprite& u) {
        // A sprite of scale 2 serves needed scales between 1.1 and 2.1.
        const auto sharp = [](double needed, double has) { return needed < has * 1.05 && needed > has * 0.55; };
        return sharp(scaleX, u.matrix.a) && sharp(scaleY, u.matrix.d) && u.options == options;
    };
    const auto covers = [&](const Sprite& u) { return fits(u) && u.entry.box.contains(u.whole & visibleIn(u.matrix)); };
    const auto old = std::ranges::find_if(record.sprites, covers);
    const bool needsPaint = old == record.sprites.end();
    if (needsPaint) {
        // When growing art needs scale 2, a sprite of 2.6 is made, which lasts up to 2.73.
        const double headroom = record.sprites.empty() ? 1 : 1.3; // Headroom, since it may keep growing.
        // If a sprite has the right scale but lacks the visible part, the new one takes over its
        // matrix, so the art looks the same when it scrolls on.
        const auto sameScale = std::ranges::find_if(record.sprites, fits);
        const Matrix sprite = sameScale == record.sprites.end() ? Matrix::scaled(scaleX * headroom, scaleY * headroom)
                                                                : sameScale->matrix;
        const PixelBox whole = boxOf(art, sprite, options.unit), seen = visibleIn(sprite);
        // A visible part of 800 by 600 is extended by 200 pixels on each side, within the whole.
        const PixelBox box =
            area(whole) <= largeArt ? whole : seen.grown(std::max(seen.width(), seen.height()) / 4) & whole;
        record.sprites.push_back({sprite, options, whole, {std::make_shared<Pixels>(), box, frame_, frame_}});
        bytes_ += bytesOf(box);
    }
    // Looked up after the insertion, which may have moved the sprites.
    Sprite& found = needsPaint ? record.sprites.back() : *old;
    found.entry.last = frame_;
    return {.pixels = found.entry.pixels,
            .box = found.entry.box,
            .toRaster = found.matrix,
            .toTarget = matrix * found.matrix.inverted(),
            .color = options.color,
            .pixelAligned = false,
            .needsPaint = needsPaint};
}

const OpacityMap& RasterCache::opacityOf(const std::shared_ptr<const Pixels>& image, uint64_t revision) {
    MappedImage& known = mapped_[image.get()];
    // An expired image means that its address was reused, and a new revision that its pixels
    // changed. The map refers to the image without owning it, so the caller must keep the image
    // alive while it uses the map.
    if (known.image.expired() || known.revision != revision) {
        known.image = image;
        known.revision = revision;
        known.map.emplace(*image);
    }
    return *known.map;
}

void RasterCache::endPaint() {
    constexpr uint32_t sweepInterval = 8;
    // Sweeps every eighth frame, or at once when over budget.
    if (frame_ % sweepInterval && bytes_ <= budgetBytes) return;

    const auto unused = [this](const Entry& entry) {
        // An entry used in one frame only, say 10, goes in a sweep from frame 17 on; if it was
        // also used before, from 131.
        return entry.last + (entry.pixels && entry.last > entry.first ? framesToLive : framesUntilRest) < frame_;
    };
    // Entries go before sprites, so that an image they shared has one owner left when `evictable`
    // checks.
    std::erase_if(entries_, [&](const auto& entry) { return unused(entry.second); });
    std::erase_if(arts_, [this](const auto& entry) {
        return entry.second.art.expired() || entry.second.last + framesToLive < frame_;
    });
    std::erase_if(mapped_, [](const auto& entry) { return entry.second.image.expired(); });
    const auto evictable = [&](const Sprite& u) {
        // A partial sprite out of use for more than 6 frames goes even if it had hits, since the
        // view has probably moved past it.
        const bool passed = u.entry.box != u.whole && u.entry.last + framesUntilRest < frame_;
        return (passed || unused(u.entry)) && u.entry.pixels.use_count() == 1;
    };
    for (auto& [art, record] : arts_)
        std::erase_if(record.sprites, evictable); // Shared images still serve art at rest.

    std::vector<Entry*> byAge;
    for (auto& [key, entry] : entries_)
        if (entry.pixels) byAge.push_back(&entry);
    for (auto& [art, record] : arts_)
        for (Sprite& u : record.sprites) byAge.push_back(&u.entry);
    // An image held by an entry and a sprite counts half in each, so the sum counts it once.
    const auto share = [](const Entry& entry) { return bytesOf(entry.box) / size_t(entry.pixels.use_count()); };
    bytes_ = 0;
    for (const Entry* entry : byAge) bytes_ += share(*entry);
    if (bytes_ <= budgetBytes) return;

    std::sort(byAge.begin(), byAge.end(), [](const Entry* a, const Entry* b) { return a->last < b->last; });
    for (Entry* entry : byAge) {
        // Dropping one of two owners frees nothing; the bytes come off with the last.
        if (entry->pixels.use_count() == 1) bytes_ -= bytesOf(entry->box);
        // The entry itself stays, because erasing it here would invalidate the loop's pointers.
        entry->pixels = nullptr;
        if (bytes_ <= budgetBytes) break;
    }
    // spriteRaster hands out a sprite's pixels unchecked, so none may remain without them.
    for (auto& [art, record] : arts_) std::erase_if(record.sprites, [](const Sprite& u) { return !u.entry.pixels; });
}

// The id counter runs on, so new records do not repeat earlier ids.
void RasterCache::clear() {
    entries_.clear(), arts_.clear(), mapped_.clear();
    bytes_ = 0;
}

} // namespace platform
