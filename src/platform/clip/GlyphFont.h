#pragma once
#include "platform/clip/Tags.h"
#include "platform/paint/Art.h"

#include <string>
#include <unordered_map>

namespace platform {

class ClipLibrary;

// A font embedded in a clip file. Static text is drawn from its glyph outlines; dynamic text uses only its name, and is
// drawn with one of the game's own fonts.
class GlyphFont {
public:
    std::string name;
    bool bold = false, italic = false;

    void add(Tag kind, BitReader body); // Reads one of the tags that describe this font.
    const Path& glyph(uint32_t index, ClipLibrary&);
    double emSize() const { return emSize_; } // Returns the size of the em square.

private:
    BitReader glyphs_; // The glyph data, which begins with a table of offsets.
    uint32_t count_ = 0;
    bool wideOffsets_ = false; // Whether the offsets have four bytes instead of two.
    double emSize_ = 1024;
    std::unordered_map<uint32_t, Path> parsed_;
};

} // namespace platform
