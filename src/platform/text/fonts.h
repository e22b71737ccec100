#pragma once
// The fonts of the game. Texts name families; one table leads from there to font files.

#include "platform/paint/Art.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

namespace platform {

// For a text size of 1: the baseline is y = 0, the pen starts at x = 0.
struct Glyph {
    Path outline;
    double advance = 0;
};

// One style of a family. Lives as long as the program.
class Face {
public:
    Face(std::string_view file, bool makeBold, bool makeItalic); // styles without a file of their own are made
    ~Face();

    const Glyph& glyph(char32_t letter) const; // never none: another font helps out
    double ascent() const { return ascent_; }
    double descent() const { return descent_; }

private:
    Glyph read(char32_t letter) const;
    struct File;
    std::unique_ptr<File> file_;
    double ascent_ = 0.8, descent_ = 0.2;
    mutable std::unordered_map<char32_t, Glyph> glyphs_;
};

// Letter case does not count. A family that is not in the table gets the plain sans serif.
const Face& faceOf(std::string_view family, bool bold, bool italic);

} // namespace platform
