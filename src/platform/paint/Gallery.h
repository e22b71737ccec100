#pragma once
// Pictures that a running show needs again: vector art as pixels, and filtered objects.

#include "platform/paint/rasterize.h"

#include <unordered_map>

namespace platform {

class Gallery {
public:
    struct Picture {
        std::shared_ptr<Pixels> pixels; // empty until it is painted
        PixelBox box;                   // where they lie, in a space of their own
        Matrix paint;                   // from the object to there
        Matrix place;                   // from there to the target
        ColorTransform color;           // that went into the painting
        bool exact = true;              // pixel on pixel: the place is a shift by whole pixels
        bool fresh = true;              // must be painted now
    };

    void beginPaint() { ++now_; }
    void endPaint(); // gives back what is no longer needed
    void clear();
    size_t bytes() const { return bytes_; }

    // Art that rests is shown pixel by pixel. While it moves, turns or grows, one upright picture serves for all.
    Picture art(const SharedArt&, const Matrix&, const ArtLook&, const PixelBox& visible);

    // A filtered object, known by a number; `look` changes with all that decides how it is painted. The boxes lie
    // around its place, which stands on a whole pixel.
    Picture object(uint64_t object, uint64_t look, const Matrix&, const ArtLook&, const PixelBox& whole,
                   const PixelBox& needed);

private:
    struct Subject {
        uint64_t object, look;
        Matrix matrix; // without whole pixels
        ArtLook how;
        friend bool operator==(const Subject&, const Subject&) = default;
    };
    struct Hash {
        size_t operator()(const Subject&) const;
    };
    struct Kept {
        std::shared_ptr<Pixels> pixels;
        PixelBox box;                 // around the object's place
        uint32_t first = 0, last = 0; // paints
    };
    struct Upright {
        Matrix matrix; // neither turned nor mirrored
        ArtLook how;
        PixelBox whole; // of the art: what is large is painted as far as it is seen
        Kept kept;
    };
    struct KnownArt {
        std::weak_ptr<const Art> art;
        uint64_t number = 0;
        uint32_t first = 0, last = 0;
        std::vector<Upright> upright;
        std::vector<std::pair<ColorTransform, uint32_t>> colors; // and the paint that saw them last
    };

    KnownArt& known(const SharedArt&);
    Kept& visit(const Subject&);
    Picture exactly(Kept&, const Matrix&, const PixelBox& whole, const PixelBox& needed);
    Picture upright(KnownArt&, const Art&, const Matrix&, ArtLook, const PixelBox& visible);
    bool lasts(KnownArt&, const ColorTransform&) const;

    std::unordered_map<Subject, Kept, Hash> kept_;
    std::unordered_map<const Art*, KnownArt> arts_;
    uint64_t met_ = 0; // arts so far
    size_t bytes_ = 0;
    uint32_t now_ = 0;
};

} // namespace platform
