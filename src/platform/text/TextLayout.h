#pragma once
// Breaks styled text into lines and positions its glyphs. Coordinates are relative to the top left corner of the text
// area.

#include "platform/base/geometry.h"
#include "platform/paint/Art.h"
#include "platform/text/StyledText.h"

namespace platform {

struct Glyph;

class TextLayout {
public:
    struct Area {
        double width;
        bool wraps = false; // Whether long lines wrap.
        bool fits = false;  // Whether the text's own width replaces `width` for alignment.
    };
    struct Line {
        int first, end; // The range of its characters, including the line break.
        double x, top, width, ascent, height;
        bool wrapped = false; // Whether it ends in a soft break.
    };

    TextLayout() = default;
    TextLayout(const StyledText&, const TextFormat& defaultFormat, Area);

    double width() const { return width_; } // The width of the longest line, with margins.
    double height() const { return height_; }
    const std::vector<Line>& lines() const { return lines_; }

    // Returns a character's line. An index past the end means the position after the last character.
    int lineOf(int letter) const;
    // Returns a character's bounding box.
    Rectangle boxOf(int letter) const;
    // Returns the caret index that is nearest to the point.
    int letterAt(Point) const;

    // Appends the glyphs of the characters [from, to) to `onto` as fills.
    void draw(const StyledText&, int from, int to, Point corner, Art& onto) const;

private:
    struct PlacedGlyph {
        const Glyph* glyph;
        double x, advance; // `x` is relative to the start of its line.
    };
    Line lineFrom(int first, const StyledText&, const TextFormat&, const Area&);
    void align(Line&, const StyledText&, const TextFormat&, double areaWidth);

    std::vector<Line> lines_;
    std::vector<PlacedGlyph> glyphs_;
    double width_ = 0, height_ = 0;
};

} // namespace platform
