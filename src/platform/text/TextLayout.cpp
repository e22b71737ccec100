/*
 * Turns styled text into positioned glyphs, which the queries and drawing then read. The
 * constructor gives each character a glyph and an advance, cuts the characters greedily into
 * lines, and aligns the lines in a second pass once the overall width is known. The glyph array
 * runs parallel to the characters, so one index serves both. Drawing takes the text again for its
 * formats and therefore needs the same text that was laid out.
 */
#include "platform/text/TextLayout.h"

#include "platform/text/fonts.h"

#include <algorithm>

namespace platform {

namespace {
constexpr double widthTolerance = 0.001; // A line may be this much too wide, to allow for rounding errors.

bool isSpace(char32_t c) { return c <= ' '; }
bool mayBreakAfter(char32_t c) { return isSpace(c) || c == '-' || c == 0x2013 || c == 0x2014; }
const Face& faceOf(const TextFormat& format) { return platform::faceOf(format.font, format.bold, format.italic); }

// Visits each run that overlaps the characters [from, to), with the overlapping range.
template <class F> void eachRun(const StyledText& text, int from, int to, F&& visit) {
    // A run stores only its end, so its start is the end of the run before. With runs ending at 3
    // and 8, the range [2, 5) is visited as [2, 3) and [3, 5).
    int begin = 0;
    for (const StyledText::Run& run : text.runs()) {
        const int first = std::max(begin, from), end = std::min(run.end, to);
        if (first < end) visit(run.format, first, end);
        begin = run.end;
    }
}

// Outlines have a font size of 1 and are shared between uses, so the points are scaled and moved
// while they are copied. The steps hold no positions and are copied as they are.
void append(Path& path, const Path& outline, Point pen, double size) {
    path.steps.insert(path.steps.end(), outline.steps.begin(), outline.steps.end());
    const size_t before = path.points.size();
    path.points.resize(before + outline.points.size());
    std::ranges::transform(outline.points, path.points.begin() + static_cast<long>(before),
                           [=](Point p) { return pen + p * size; });
}
} // namespace

TextLayout::TextLayout(const StyledText& text, const TextFormat& defaultFormat, Area area) {
    const std::u32string& letters = text.letters();
    glyphs_.resize(letters.size());
    eachRun(text, 0, text.length(), [&](const TextFormat& format, int first, int end) {
        const Face& face = faceOf(format);
        for (int i = first; i < end; ++i) {
            const char32_t letter = letters[i];
            // Tabs, line breaks and other control characters borrow the glyph of the space. A line
            // break also gets no advance, so it adds nothing to the width of its line.
            const Glyph& glyph = face.glyph(isSpace(letter) ? ' ' : letter);
            glyphs_[i] = {&glyph, 0, letter == '\n' ? 0 : glyph.advance * format.size + format.letterSpacing};
        }
    });

    const auto formatOf = [&](int letter) -> const TextFormat& {
        const TextFormat* format = text.formatAt(letter);
        return format ? *format : defaultFormat;
    };
    int next = 0;
    // The body runs at least once, so even an empty text has a line, which lineOf and boxOf rely
    // on. A final line break opens one more, empty line: "a\n" gives [0, 2) and [2, 2), and the
    // test on `first` then ends the loop.
    do {
        const TextFormat& format = formatOf(next);
        Line line = lineFrom(next, text, format, area);
        line.top = lines_.empty() ? 0 : height_ + format.leading;
        height_ = line.top + line.height;
        width_ = std::max(width_, line.x + line.width + format.rightMargin);
        next = line.end;
        lines_.push_back(line);
    } while (next < text.length() || (!letters.empty() && letters.back() == '\n' && lines_.back().first < next));

    // Alignment has to wait for this second pass, because a fitted area takes its width from the
    // widest line.
    for (Line& line : lines_) align(line, text, formatOf(line.first), area.fits ? width_ : area.width);
}

// Lays out one line as if it were left-aligned.
TextLayout::Line TextLayout::lineFrom(int first, const StyledText& text, const TextFormat& format, const Area& area) {
    const std::u32string& letters = text.letters();
    const bool beginsParagraph = first == 0 || letters[first - 1] == '\n';
    Line line{.first = first, .end = text.length(), .x = format.leftMargin + (beginsParagraph ? format.indent : 0)};
    const double available = area.width - line.x - format.rightMargin + widthTolerance;

    double x = 0;
    int breakAt = first; // The index after the last break opportunity.
    for (int i = first; i < text.length(); ++i) {
        // A line keeps at least one character, however narrow the area is, or the constructor's
        // loop would not advance. Spaces don't cause a wrap but hang over the edge.
        if (area.wraps && i > first && !isSpace(letters[i]) && x + glyphs_[i].advance > available) {
            // With 10 units of room and advances of 3, "ab cd" breaks at "c", since 9 + 3 is too
            // much, and the line ends at 3, after the space. A word that is too long by itself is
            // cut before the letter that doesn't fit.
            line.end = breakAt > first ? breakAt : i;
            line.wrapped = true;
            break;
        }
        glyphs_[i].x = x;
        x += glyphs_[i].advance;
        if (mayBreakAfter(letters[i])) breakAt = i + 1;
        if (letters[i] == '\n') {
            line.end = i + 1;
            break;
        }
    }
    int last = line.end; // Trailing spaces of a wrapped line have no width.
    while (line.wrapped && last > first + 1 && isSpace(letters[last - 1])) --last;
    if (last > first) line.width = glyphs_[last - 1].x + glyphs_[last - 1].advance;

    double descent = 0;
    // Ascent and descent grow separately, as the tallest and the deepest run may differ: 10 + 2
    // beside 8 + 3 makes a height of 13.
    const auto reach = [&](const TextFormat& used) {
        line.ascent = std::max(line.ascent, faceOf(used).ascent() * used.size);
        descent = std::max(descent, faceOf(used).descent() * used.size);
    };
    eachRun(text, first, line.end, [&](const TextFormat& used, int, int) { reach(used); });
    // An empty line overlaps no run, so its height comes from the format passed in.
    if (first == line.end) reach(format);
    line.height = line.ascent + descent;
    return line;
}

// Moves `x` by the spare width, so it may run only once for each line. With 40 units to spare, a
// centred line moves by 20 and a right-aligned one by 40.
void TextLayout::align(Line& line, const StyledText& text, const TextFormat& format, double areaWidth) {
    const double spare = areaWidth - line.x - line.width - format.rightMargin;
    if (format.align == Align::Center) line.x += spare / 2;
    if (format.align == Align::Right) line.x += spare;
    // The last line of a paragraph is not wrapped and so keeps its natural spacing.
    if (format.align != Align::Justify || !line.wrapped || spare <= 0) return;

    const auto begin = text.letters().begin() + line.first;
    int last = line.end;
    while (last > line.first && isSpace(text.letters()[last - 1])) --last;
    const auto gaps = std::count_if(begin, begin + (last - line.first), isSpace);
    if (!gaps) return;
    double shift = 0;
    // Each gap widens by an equal share and pushes everything after it. With 6 units for two gaps,
    // the second word moves by 3 and the third by 6. The spaces themselves get wider, so boxes and
    // underlines leave no holes.
    for (int i = line.first; i < line.end; ++i) {
        glyphs_[i].x += shift;
        if (i < last && isSpace(text.letters()[i])) {
            glyphs_[i].advance += spare / gaps;
            shift += spare / gaps;
        }
    }
    line.width += spare;
}

int TextLayout::lineOf(int letter) const {
    const auto behind = std::ranges::find_if(lines_, [&](const Line& line) { return letter < line.end; });
    return static_cast<int>(std::min<size_t>(behind - lines_.begin(), lines_.size() - 1));
}

Rectangle TextLayout::boxOf(int letter) const {
    letter = std::max(0, letter);
    const Line& line = lines_[lineOf(letter)];
    if (letter < line.end) {
        const PlacedGlyph& placed = glyphs_[letter];
        return {line.x + placed.x, line.top, placed.advance, line.height};
    }
    // Past the end, the box is an empty one at the right end of the last line, where a caret can
    // stand.
    return {line.x + line.width, line.top, 0, line.height};
}

int TextLayout::letterAt(Point p) const {
    auto line = std::ranges::find_if(lines_, [&](const Line& l) { return p.y < l.top + l.height; });
    if (line == lines_.end()) --line;
    int letter = line->first;
    // The index at the end of a line already belongs to the next line, so only the last line lets
    // the caret go behind its last character.
    const int last = line + 1 == lines_.end() ? line->end : line->end - 1;
    while (letter < last && p.x > line->x + glyphs_[letter].x + glyphs_[letter].advance / 2) ++letter;
    return letter;
}

void TextLayout::draw(const StyledText& text, int from, int to, Point corner, Art& onto) const {
    eachRun(text, from, to, [&](const TextFormat& format, int first, int end) {
        const Fill fill{.color = 0xFF000000 | format.color};
        Figure letters{.nonZero = true, .fill = fill}, underline{.nonZero = true, .fill = fill};
        for (const Line& line : lines_) {
            // A run may span several lines and a line several runs, so each pass draws only their
            // overlap.
            const int begin = std::max(first, line.first), stop = std::min(end, line.end);
            const Point pen = corner + Point{line.x, line.top + line.ascent};
            for (int i = begin; i < stop; ++i) {
                append(letters.path, glyphs_[i].glyph->outline, pen + Point{glyphs_[i].x, 0}, format.size);
            }
            if (format.underline && begin < stop) {
                const double left = pen.x + glyphs_[begin].x,
                             right = pen.x + glyphs_[stop - 1].x + glyphs_[stop - 1].advance;
                const double top = pen.y + format.size * 0.1, bottom = top + format.size * 0.06;
                underline.path.add(Rectangle::ofEdges(left, top, right, bottom));
            }
        }
        if (!letters.path.empty()) onto.figures.push_back(std::move(letters));
        if (!underline.path.empty()) onto.figures.push_back(std::move(underline));
    });
}

} // namespace platform
