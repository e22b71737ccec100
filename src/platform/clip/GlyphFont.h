#pragma once
#include "platform/clip/Tags.h"
#include "platform/paint/Art.h"

#include <string>
#include <unordered_map>

namespace platform {

class ClipLibrary;

// A font that a file brings along. Static text is drawn from its outlines; text that can change takes only its name,
// and is drawn with a font of the game's own.
class GlyphFont {
public:
    std::string name;
    bool bold = false, italic = false;

    void add(Tag, Bits); // one of the tags that tell about it
    const Path& glyph(uint32_t index, ClipLibrary&);
    double square() const { return square_; } // the side of the square on which the outlines stand

private:
    Bits glyphs_; // begins with their places, counted from there
    uint32_t count_ = 0;
    bool farPlaces_ = false; // of four bytes
    double square_ = 1024;
    std::unordered_map<uint32_t, Path> read_;
};

} // namespace platform
