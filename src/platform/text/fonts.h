#pragma once
// The game's fonts. Text formats name a family, and a table maps each family to its font files, which are part of the
// content.

#include "platform/paint/Art.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace platform {

// A glyph at a font size of 1, with its origin on the baseline.
struct Glyph {
    Path outline;
    double advance = 0;
};

// Where the font files lie. Set it before the first text; by default it is the content beside the program.
void setFontFolder(std::string native);
constexpr char systemFontFolder[] = "/usr/share/fonts"; // Debian's packages bring the same files.

std::vector<std::string> fontFiles(); // All that the game uses, by their paths in the font folder.

// One style of a font family. Faces live until the program ends.
class Face {
public:
    // Loads a font file. Bold and italic are synthesised for styles that have no file of their own.
    Face(std::string_view file, bool makeBold, bool makeItalic);
    ~Face();

    // Returns a character's glyph, from the fallback font if this one lacks it.
    const Glyph& glyph(char32_t letter) const;
    double ascent() const { return ascent_; }
    double descent() const { return descent_; }

private:
    Glyph read(char32_t letter) const;
    struct File;
    std::unique_ptr<File> file_;
    double ascent_ = 0.8, descent_ = 0.2;
    mutable std::unordered_map<char32_t, Glyph> glyphs_;
};

// Looks up a face, ignoring case. An unknown family gets the default sans serif.
const Face& faceOf(std::string_view family, bool bold, bool italic);

} // namespace platform
