#pragma once
// Rasterised shapes and filtered layers, keyed by art, transform and tint. Entries expire when they go unused, and the
// least recently used go first when the cache is over its budget.

#include "platform/paint/OpacityMap.h"
#include "platform/paint/rasterize.h"

#include <array>
#include <optional>
#include <unordered_map>

namespace platform {

class RasterCache {
public:
    // The result of a lookup: an image, and how to put it on the target.
    struct Raster {
        std::shared_ptr<Pixels> pixels; // Has no size until the caller has painted it.
        PixelBox box;                   // The image's bounds in raster space.
        Matrix toRaster;                // Maps the object's space to raster space.
        Matrix toTarget;                // Maps raster space to the target.
        ColorTransform color;           // The tint that is baked into the image.
        bool pixelAligned = true;       // Whether `toTarget` is a translation by whole pixels.
        bool needsPaint = true;         // Whether this was a cache miss, which the caller must paint.
    };

    void beginPaint() { ++frame_; }
    void endPaint(); // Evicts expired entries and enforces the budget.
    void clear();
    size_t bytes() const { return bytes_; }

    // Returns art without its transparent figures, such as an area that only takes taps. They would make its image
    // larger, and every frame slower.
    SharedArt visiblePart(const SharedArt&);

    // Looks up vector art. Art at rest is rasterised at its exact transform; while it moves, rotates or scales, one
    // axis-aligned image is resampled instead.
    Raster art(const SharedArt& art, const Matrix& toTarget, const RasterOptions& options, const PixelBox& visible);

    // Looks up an image that has to be resampled or tinted, by the revision of its pixels. Returns nothing while it
    // moves, since a copy pays only for one that rests, or scrolls by whole pixels.
    std::optional<Raster> picture(uint64_t revision, const Pixels&, const Matrix& toTarget, const RasterOptions&);

    // Looks up a filtered layer by its object's identity and revision. The boxes are relative to the layer's origin,
    // which is snapped to a whole pixel.
    Raster object(uint64_t object, uint64_t revision, const Matrix& toTarget, const RasterOptions& options,
                  const PixelBox& whole, const PixelBox& needed);

    // Returns the opacity map of a finished image. It is valid until `endPaint`.
    const OpacityMap& opacityOf(const std::shared_ptr<const Pixels>& image, uint64_t revision);

private:
    struct Key {
        uint64_t object, revision;
        Matrix matrix; // The translation holds only the subpixel part.
        RasterOptions options;
        friend bool operator==(const Key&, const Key&) = default;
    };
    struct Hash {
        size_t operator()(const Key&) const;
    };
    struct Entry {
        std::shared_ptr<Pixels> pixels;
        PixelBox box;                 // Relative to the object's origin.
        uint32_t first = 0, last = 0; // The frames of first and last use.
    };
    // Where something without an image of its own was shown lately.
    struct Placement {
        uint64_t hash = 0;            // Of its key.
        uint32_t first = 0, last = 0; // The frames of first and last use.
    };
    // An axis-aligned image of art that is resampled while the art moves.
    struct Sprite {
        Matrix matrix; // A positive scale, without rotation.
        RasterOptions options;
        PixelBox whole; // The full bounds; very large art is rasterised only where it is visible.
        Entry entry;
    };
    struct Tint {
        ColorTransform color;
        uint32_t first, last;
    };
    struct ArtRecord {
        std::weak_ptr<const Art> art;
        uint64_t id = 0;
        uint32_t first = 0, last = 0;
        SharedArt visiblePart; // Null until it is asked for.
        std::vector<Sprite> sprites;
        std::vector<Tint> tints; // The recent ones.
    };
    struct MappedImage {
        std::weak_ptr<const Pixels> image;
        uint64_t revision = 0;
        std::optional<OpacityMap> map;
    };

    ArtRecord& recordOf(const SharedArt&);
    Entry& touch(const Key&);
    Raster exactRaster(Entry&, const Matrix&, const PixelBox& whole, const PixelBox& needed);
    Raster spriteRaster(ArtRecord&, const Art&, const Matrix&, RasterOptions, const PixelBox& visible);
    Entry* find(const Key&); // Returns null if there is no image.
    bool isAtRest(const Key&);
    bool isStableTint(ArtRecord&, const ColorTransform&) const;

    std::unordered_map<Key, Entry, Hash> entries_;
    std::vector<std::array<Placement, 4>> placements_ = std::vector<std::array<Placement, 4>>(2048);
    std::unordered_map<const Art*, ArtRecord> arts_;
    std::unordered_map<const Pixels*, MappedImage> mapped_;
    uint64_t lastId_ = 0; // Identifies art, since addresses are reused.
    size_t bytes_ = 0;
    uint32_t frame_ = 0;
};

} // namespace platform
