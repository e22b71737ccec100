/*
 * Lays out short texts and checks their line breaks, alignment, letter boxes and measures, and
 * that the fonts supply glyphs. Expected widths are measured with the same layout code and not
 * written as numbers, so the tests don't depend on the metrics of a particular font. Letters are
 * counted by decoded characters, with spaces and line ends included.
 */
#include "platform/text/TextLayout.h"
#include "platform/text/fonts.h"
#include "platform/text/utf8.h"

#include <doctest/doctest.h>
#include <limits>

using namespace platform;

namespace {
StyledText text(std::string_view utf8, const TextFormat& format = {}) {
    StyledText styled;
    styled.append(decodeUtf8(utf8), format);
    return styled;
}

// With fits set, the width of 0 is no limit: the layout takes the width of its text.
double widthOf(std::string_view utf8, const TextFormat& format = {}) {
    return TextLayout(text(utf8, format), format, {.width = 0, .fits = true}).width();
}

// Cuts the letters from first up to, but not including, end. Spaces and line ends at a break thus
// stay visible in the result.
std::vector<std::string> wrapped(std::string_view utf8, double width) {
    const StyledText styled = text(utf8);
    const TextLayout layout(styled, {}, {.width = width, .wraps = true});
    std::vector<std::string> lines;
    for (const auto& line : layout.lines())
        lines.push_back(encodeUtf8(std::u32string_view(styled.letters()).substr(line.first, line.end - line.first)));
    return lines;
}
} // namespace

TEST_CASE("lines break at spaces and after hyphens, long words anywhere") {
    using Lines = std::vector<std::string>;
    // The space at the break doesn't count against the width, or "big" would have to move down.
    CHECK(wrapped("the big house", widthOf("the big")) == Lines{"the big ", "house"});
    CHECK(wrapped("the big house", widthOf("the big h")) == Lines{"the big ", "house"});
    CHECK(wrapped("old-fashioned", widthOf("fashioned")) == Lines{"old-", "fashioned"});
    CHECK(wrapped("nnnnnn", widthOf("nnnn")) == Lines{"nnnn", "nn"});
    // Even an area narrower than a letter takes one letter a line, so the layout always gets on.
    CHECK(wrapped("ab", 1) == Lines{"a", "b"});
    // A line end belongs to the line it closes, and one at the very end opens an empty last line.
    CHECK(wrapped("a\n\nb\n", 100) == Lines{"a\n", "\n", "b\n", ""});
    CHECK(wrapped("", 100) == Lines{""});
}

TEST_CASE("lines are aligned within the area") {
    const double a = widthOf("a"), gap = widthOf(" ");
    const auto box = [&](Align align, int letter, TextFormat format = {}) {
        format.align = align;
        // The third letter no longer fits, so the lines are "a b " and "c c"; letter 2 ends the
        // first and letter 6 the last.
        return TextLayout(text("a b c c", format), format, {.width = 3 * a + gap, .wraps = true}).boxOf(letter);
    };
    CHECK(box(Align::Left, 0).x == 0);
    CHECK(box(Align::Right, 2).right() == doctest::Approx(3 * a + gap));
    // Half of the room left over, where the space after "b" doesn't count as part of the line.
    CHECK(box(Align::Center, 0).x == doctest::Approx((3 * a + gap - (box(Align::Left, 2).right())) / 2));
    CHECK(box(Align::Justify, 2).right() == doctest::Approx(3 * a + gap));
    CHECK(box(Align::Justify, 6).x == box(Align::Left, 6).x); // the last line is left as it is
    CHECK(box(Align::Left, 0, {.indent = 3, .leftMargin = 1}).x == 4);
}

TEST_CASE("characters are found by position and have a line and a box") {
    const StyledText styled = text("ab\ncd");
    const TextLayout layout(styled, {}, {.width = 100});
    CHECK(layout.lineOf(2) == 0);
    CHECK(layout.lineOf(3) == 1);
    CHECK(layout.lineOf(9) == 1);
    // Position 5 is behind the last letter. It has a box too, which begins where "d" ends.
    CHECK(layout.boxOf(5).x == layout.boxOf(4).right());
    for (const int letter : {0, 1, 2, 3, 4, 5})
        CHECK(layout.letterAt(layout.boxOf(letter).center() - Point{1, 0}) == letter);
    CHECK(layout.letterAt({-5, -5}) == 0);
    CHECK(layout.letterAt({500, 500}) == 5);
}

TEST_CASE("size, spacing and leading count") {
    CHECK(widthOf("house", {.size = 24}) == doctest::Approx(2 * widthOf("house")));
    // The spacing follows the last letter as well: 3 * 2 = 6.
    CHECK(widthOf("abc", {.letterSpacing = 2}) == doctest::Approx(widthOf("abc") + 6));
    const auto height = [](std::string_view s, TextFormat f) { return TextLayout(text(s, f), f, {100}).height(); };
    // Leading lies between lines, so two lines have it once and a single line not at all.
    CHECK(height("a\nb", {.leading = 5}) == doctest::Approx(2 * height("a", {.leading = 5}) + 5));
    CHECK(height("", {.size = 30}) == height("x", {.size = 30}));
}

TEST_CASE("every font of the game has its file, and every character has a glyph") {
    for (const char* family : {"CreativeBlock BB", "CreativeBlock BB Bold", "Billy Serif", "Billy Light", "Billy Bold",
                               "GhostKid AOE", "Anime Ace", "WebLetterer BB", "Franklin Gothic",
                               "Franklin Gothic Medium", "Arial", "Verdana", "no such font"}) {
        CAPTURE(family);
        // The two low bits are the two style flags, so 0 to 3 covers their combinations.
        for (const int style : {0, 1, 2, 3}) {
            const Face& face = faceOf(family, style & 1, style & 2);
            // The loop also meets the zero that ends the literal, which has no glyph to ask for.
            for (const char32_t letter : U"Aéàçñöß’“”–…Łğ日")
                if (letter) CHECK_FALSE(face.glyph(letter).outline.empty());
            CHECK(face.glyph('m').advance > face.glyph('i').advance);
        }
    }
    // Names are matched without regard to case, and equal requests share one face, hence the
    // comparison of addresses.
    CHECK(&faceOf("ARIAL", false, false) == &faceOf("arial", false, false));
    CHECK(&faceOf("ghostkid AOE", false, false) != &faceOf("arial", false, false));
}
