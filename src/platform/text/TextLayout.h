#pragma once
// Where each letter of a text stands. Places are measured from the corner of the text's area, y down.

#include "platform/base/geometry.h"
#include "platform/paint/Art.h"
#include "platform/text/StyledText.h"

namespace platform {

struct Glyph;

class TextLayout {
public:
    struct Area {
        double width;
        bool wraps = false; // breaks lines that are too long
        bool fits = false;  // takes the width of the text instead
    };
    struct Line {
        int first, end; // its letters, the line break too
        double x, top, width, ascent, height;
        bool wrapped = false; // goes on in the next one
    };

    TextLayout() = default;
    TextLayout(const StyledText&, const TextFormat& ofAnEmptyText, Area);

    double width() const { return width_; } // of the longest line, with its margins
    double height() const { return height_; }
    const std::vector<Line>& lines() const { return lines_; }

    // A letter beyond the end is the empty one behind the last.
    int lineOf(int letter) const;
    Rectangle boxOf(int letter) const;
    int letterAt(Point) const; // before which the point would put a caret

    // Some of the letters, as fills.
    void draw(const StyledText&, int from, int to, Point corner, Art& onto) const;

private:
    struct Place {
        const Glyph* glyph;
        double x, advance; // x from the begin of its line
    };
    Line lineFrom(int first, const StyledText&, const TextFormat&, const Area&);
    void align(Line&, const StyledText&, const TextFormat&, double areaWidth);

    std::vector<Line> lines_;
    std::vector<Place> places_;
    double width_ = 0, height_ = 0;
};

} // namespace platform
