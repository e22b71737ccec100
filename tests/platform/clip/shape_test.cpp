/*
 * Reads shapes, morphs and text from tags and checks the art they turn into. Art is a list of
 * figures, each a fill or a stroke with its own path, and the order in the list is the order of
 * painting. The tests therefore address figures by index, and first require the right number of
 * them.
 */
#include "reading.h"

#include <fmt/format.h>

using namespace platform;

namespace {
Art artOf(const std::string& tags) { return *std::get<SharedArt>(readPart(tags)->content); }

// Walks steps and points side by side: a curve uses two points, any other step one. An outline
// ends at the last step or before the next move, and its last point must equal the one it moved
// to. A path without steps counts as closed.
bool closed(const Path& path) {
    Point start;
    size_t at = 0;
    for (size_t i = 0; i < path.steps.size(); ++i) {
        const bool ends = i + 1 == path.steps.size() || path.steps[i + 1] == Path::Move;
        if (path.steps[i] == Path::Move) start = path.points[at];
        at += path.steps[i] == Path::Curve ? 2 : 1;
        if (ends && path.points[at - 1] != start) return false;
    }
    return true;
}
} // namespace

TEST_CASE("an edge between two fills closes the outlines of both") {
    const Art art = artOf(twoSquares(1));
    REQUIRE(art.figures.size() == 3);
    for (int i : {0, 1}) {
        CHECK(closed(art.figures[i].path));
        // One move and four edges. The shared edge is therefore part of both outlines, not only of
        // the one drawn first.
        CHECK(art.figures[i].path.steps.size() == 5);
    }
    CHECK(art.figures[0].fill.color == 0xFFFF0000);
    CHECK(art.figures[1].fill.color == 0xFF00FF00);
    CHECK((art.figures[2].isStroke && art.figures[2].stroke.width == 2));
    CHECK(art.contains({1, 1}, true));
    CHECK(art.contains({19, 9}, true));
    CHECK(!art.contains({21, 5}, true));
}

TEST_CASE("new styles inside a shape restart the numbering and are painted later") {
    std::string order;
    // Joins the colours in the order of the figures, so a style painted too early would show up as
    // swapped words.
    for (const Figure& f : artOf(restyledShape(1)).figures)
        order += fmt::format("{:x} ", f.isStroke ? f.stroke.fill.color : f.fill.color);
    CHECK(order == "ffff0000 ff808080 ff0000ff ");
}

TEST_CASE("gradients, pictures and the finer kinds of line") {
    // The length is given because the text would otherwise end at its first zero byte.
    const std::string pixel("\x80\0\0\0", 4);
    const Art art = artOf(losslessPicture(Tag::Lossless2, 2, 5, 1, 1, pixel) + finestShape(1, 2));
    REQUIRE(art.figures.size() == 3);
    const Fill &shaded = art.figures[0].fill, &pictured = art.figures[1].fill;
    CHECK(art.figures[0].nonZero);
    CHECK(shaded.matrix == Matrix{0.5, 0, 0, 0.5, 5, 5});
    REQUIRE(shaded.gradient);
    CHECK((shaded.gradient->radial && shaded.gradient->linearLight));
    CHECK(shaded.gradient->spread == Gradient::Reflect);
    CHECK(shaded.gradient->focus == -0.5);
    CHECK(shaded.gradient->stops.size() == 2);
    REQUIRE(pictured.picture);
    CHECK(pictured.picture->data == std::vector<uint32_t>{0x80000000});
    CHECK(pictured.matrix == Matrix{1, 0, 0, 1, 3, 4});
    CHECK((!pictured.smooth && !pictured.repeats));
    const Stroke& line = art.figures[2].stroke;
    CHECK((line.startCap == Stroke::SquareCap && line.endCap == Stroke::NoCap && line.join == Stroke::MiterJoin));
    CHECK((line.miterLimit == 5 && !line.closes && line.noHorizontalScale && !line.noVerticalScale));
}

TEST_CASE("a morph gives art for each ratio") {
    // Keeps the character alive, as morph only refers to its content.
    const SharedCharacter what = readPart(growingSquare(1));
    const auto& morph = std::get<MorphDefinition>(what->content);
    struct {
        double ratio, size;
        // Halfway, the size is 10 + (20 - 10) / 2 = 15, and red falling from 0xFF while blue rises
        // to it gives 0x80 for both, as 127.5 is rounded up.
        Color color;
    } cases[] = {{0, 10, 0xFFFF0000}, {0.5, 15, 0xFF800080}, {1, 20, 0xFF0000FF}};
    for (const auto& [ratio, size, color] : cases) {
        const SharedArt art = morph.at(ratio);
        CHECK(art->fillBounds.box() == Rectangle{0, 0, size, size});
        CHECK(art->figures.at(0).fill.color == color);
        // Compares pointers, not content: the same ratio must return the same object.
        CHECK(morph.at(ratio) == art); // so its cached raster is reused
    }
}

TEST_CASE("static text is drawn from embedded glyphs, dynamic text keeps the font name") {
    const Art art = artOf(squareFont(2) + staticText(1, 2));
    // Each glyph becomes a figure of its own, with the text's colour as its fill.
    REQUIRE(art.figures.size() == 2);
    CHECK(art.figures[1].fill.color == 0xFF00FF00);
    CHECK(art.bounds.box() == Rectangle{101, 2, 20, 5});

    const SharedCharacter what = readPart(squareFont(2) + editText(1, 2));
    const auto& text = std::get<TextDefinition>(what->content);
    CHECK(text.box == Rectangle{5, 0, 45, 20});
    // The format is compared as a whole, so a wrong value in a field that is not listed here can
    // fail the check too.
    CHECK(text.format == TextFormat{.font = "Round",
                                    .size = 18,
                                    .color = 0x123456,
                                    .bold = true,
                                    .align = Align::Center,
                                    .leading = -2,
                                    .indent = 3,
                                    .leftMargin = 1,
                                    .rightMargin = 2});
    CHECK((text.text == "<b>Hi</b>" && text.html && text.multiline && text.wordWrap));
    CHECK((!text.editable && !text.selectable && text.maxLength == 30));
}
