/*
 * Checks how vector figures become pixels: which samples a fill or stroke covers, how gradients
 * colour them, and how bounds and hits follow from the same shapes. Small figures are wrapped in
 * art and painted once on a tiny canvas, so the expected values can be worked out by hand from
 * pixel centres and coverage. Where a seam would be hard to see, the ground gets a contrasting
 * colour that would show in the blend.
 */
#include "drawings.h"

#include <doctest/doctest.h>

using namespace platform;

TEST_CASE("without anti-aliasing a pixel is painted when its centre lies inside") {
    // The box runs from 0.5 to 2.5 across and from 0.6 to 2.6 down. The centre at x 0.5 lies on
    // the left edge and counts, the one at x 2.5 lies on the right edge and does not, which leaves
    // columns 0 and 1 and rows 1 and 2.
    const auto art = artOf({filled(rectangle(0.5, 0.6, 2, 2), 0xFF102030)});
    const Pixels pixels = painted({shown(art)}, 4, 4);
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 4; ++x) CHECK(pixels.row(y)[x] == (x < 2 && (y == 1 || y == 2) ? 0xFF102030 : 0));
}

TEST_CASE("fills that share an edge show nothing of what lies behind them") {
    std::vector<Figure> fan;
    const Point middle{20, 20};
    for (int i = 0; i < 23; ++i) {
        const auto rim = [&](int n) { return middle + Matrix::turned(360.0 / 23 * n).applyLinear({60, 0}); };
        Path piece = polygon({middle, rim(i), rim(i + 1)});
        // With the odd pieces reversed, pieces 0 and 1 run along their common edge in the same
        // direction, while pieces 22 and 0 run along theirs in opposite ones, so both cases are
        // met.
        if (i % 2) std::reverse(piece.points.begin(), piece.points.end());
        fan.push_back(filled(std::move(piece), 0xFF00FF00));
    }
    // the rims are computed anew for each piece, so 23 and 0 agree but for rounding
    fan.back().path.points[2] = fan.front().path.points[1];
    for (Quality quality : {Quality::Low, Quality::Medium, Quality::High, Quality::Best})
        for (uint32_t pixel : painted({shown(artOf(fan))}, 40, 40, quality, 0xFFFF0000).data)
            CHECK(pixel == 0xFF00FF00);
}

TEST_CASE("a curve shared by two fills leaves no seam, whichever way each draws it") {
    Path left, right;
    left.moveTo({0, 0}), left.lineTo({20, 0}), left.curveTo({5, 18}, {20, 40}), left.lineTo({0, 40});
    // Swapping the end points and keeping the control point (5, 18) gives the same curve drawn
    // backwards.
    right.moveTo({40, 0}), right.lineTo({40, 40}), right.lineTo({20, 40}), right.curveTo({5, 18}, {20, 0});
    const auto art = artOf({filled(left, 0xFF0000FF), filled(right, 0xFF0000FF)});
    for (uint32_t pixel : painted({shown(art)}, 40, 40, Quality::High, 0xFFFF0000).data) CHECK(pixel == 0xFF0000FF);
}

TEST_CASE("anti-aliased edges are weighted by coverage") {
    const auto art = artOf({filled(rectangle(1.25, 1.5, 10, 10), 0xFFFFFFFF)});
    const Pixels pixels = painted({shown(art)}, 4, 4, Quality::Best);
    // Column 1 is covered from 1.25 to 2, so 0.75 × 255 gives 191; row 1 is covered by half, which
    // gives 128.
    CHECK(alphaOf(pixels.row(2)[1]) == 191);
    CHECK(alphaOf(pixels.row(1)[2]) == 128);
    CHECK(pixels.row(2)[2] == 0xFFFFFFFF);
}

TEST_CASE("winding rules") {
    Path twice = rectangle(0, 0, 4, 4), hole = rectangle(1, 1, 2, 2);
    twice.steps.insert(twice.steps.end(), hole.steps.begin(), hole.steps.end());
    twice.points.insert(twice.points.end(), hole.points.begin(), hole.points.end());
    Figure figure = filled(twice, 0xFF000000);
    // Both rectangles turn the same way, so the inner area has a winding of 2: even, hence a hole
    // by default, but not zero, hence filled once nonZero is set.
    CHECK(painted({shown(artOf({figure}))}, 4, 4).row(2)[2] == 0);
    CHECK_FALSE(artOf({figure})->contains({2, 2}));
    figure.nonZero = true;
    CHECK(painted({shown(artOf({figure}))}, 4, 4).row(2)[2] == 0xFF000000);
    CHECK(artOf({figure})->contains({2, 2}));
}

TEST_CASE("strokes") {
    const auto across = [](Stroke stroke, const Matrix& matrix, double unit = 1) { // rows that a level line covers
        Path path;
        path.moveTo({0, 10}), path.lineTo({20, 10});
        Figure figure = lined(path, stroke.width);
        // The strokes passed in carry no colour, so they borrow the opaque black one that lined()
        // has set; otherwise the count of painted rows would depend on the default fill.
        stroke.fill = figure.stroke.fill;
        figure.stroke = stroke;
        DrawList list;
        list.commands = {shown(artOf({figure}), matrix)};
        list.scale = unit;
        Pixels pixels(20, 60);
        paintOnce(list, pixels, Quality::Low);
        int rows = 0;
        for (int y = 0; y < 60; ++y) rows += pixels.row(y)[10] != 0;
        return rows;
    };
    CHECK(across({.width = 4}, {}) == 4);
    // A stroke never gets thinner than one pixel: neither a width of 0 nor, below, one of 4 × 0.1
    // = 0.4 vanishes.
    CHECK(across({.width = 0}, {}) == 1);
    CHECK(across({.width = 4}, Matrix::scaled(1, 0.1)) == 1);
    CHECK(across({.width = 4}, Matrix::scaled(1, 3)) == 12); // the width goes through the whole matrix
    CHECK(across({.width = 4}, Matrix::scaled(3, 1)) == 4);
    // Without horizontal scaling the width takes the vertical factor, 4 × 2 = 8, and without
    // vertical scaling the horizontal one, 4 × 3 = 12, whichever way the line runs. With both
    // flags only the scale of the list is left: 4 × 1.5 = 6.
    CHECK(across({.width = 4, .noHorizontalScale = true}, Matrix::scaled(3, 2)) == 8);
    CHECK(across({.width = 4, .noVerticalScale = true}, Matrix::scaled(3, 2)) == 12);
    CHECK(across({.width = 4, .noHorizontalScale = true, .noVerticalScale = true}, Matrix::scaled(3, 2), 1.5) == 6);
}

TEST_CASE("a stroke covers every sample once, also where it crosses itself and turns back") {
    Path path;
    path.moveTo({5, 30}), path.curveTo({60, 0}, {10, 5}), path.curveTo({0, 40}, {35, 35}), path.lineTo({5, 5});
    path.lineTo({20, 20});
    const Pixels pixels = painted({shown(artOf({lined(path, 9, 0x80000000)}))}, 45, 45);
    CHECK(pixels.row(20)[20] == 0x80000000);
    // Covering a sample twice would raise its alpha from 0x80 to about 0xC0, so two values are
    // enough to prove that there is no overlap.
    for (uint32_t pixel : pixels.data) CHECK((pixel == 0 || pixel == 0x80000000));
}

TEST_CASE("gradients") {
    // From black to white, over 8 pixels from the left or, round, from the middle of these; 16 pixels are painted.
    const auto greyAt = [](Gradient gradient, int x) {
        gradient.stops = {{0xFF000000, 0}, {0xFFFFFFFF, 255}};
        // The gradient's own square, from -half to half, is mapped to 8 pixels around x 4, so it
        // starts at 0 and ends at 8.
        const double scale = 8 / (2 * Gradient::half);
        const Fill fill{.kind = Fill::Shaded,
                        .matrix = {scale, 0, 0, scale, 4, 0.5},
                        .gradient = std::make_shared<const Gradient>(std::move(gradient))};
        const Pixels row = painted({shown(artOf({{.path = rectangle(0, 0, 16, 1), .fill = fill}}))}, 16, 1);
        return int(redOf(row.data[size_t(x)]));
    };
    // The scale of 255 keeps the tolerance at some 2.5 grey levels or more, even for dark values.
    const auto grey = [](double part) { return doctest::Approx(part * 255).epsilon(0.01).scale(255); };
    const Gradient linear;
    CHECK(greyAt(linear, 0) == grey(0.5 / 8)); // the colour of a pixel's middle
    CHECK(greyAt(linear, 5) == grey(5.5 / 8));
    CHECK(greyAt(linear, 10) == 255);
    // The centre 10.5 lies 2.5 into the second run; reflected, that run goes backwards, which
    // gives 8 - 2.5 = 5.5.
    CHECK(greyAt({.spread = Gradient::Repeat}, 10) == grey(2.5 / 8));
    CHECK(greyAt({.spread = Gradient::Reflect}, 10) == grey(5.5 / 8));
    // Plain interpolation would give about 112 at 3.5 / 8.
    CHECK(greyAt({.linearLight = true}, 3) > 160);
    CHECK(greyAt({.radial = true}, 1) == grey(2.5 / 4));
    CHECK(greyAt({.radial = true, .focus = 0.5}, 7) == grey(1.5 / 2)); // from the focus at 6 to the rim at 8
    CHECK(greyAt({.radial = true, .focus = 0.5}, 3) == grey(2.5 / 6));
}

TEST_CASE("bounds and hits") {
    Path arch;
    // Halfway along, the curve is at y = 10 / 4 - 10 / 2 + 10 / 4 = 0, well below its control
    // point at -10.
    arch.moveTo({0, 10}), arch.curveTo({10, -10}, {20, 10});
    const auto art = artOf({filled(arch, 0x00FFFFFF), lined(polygon({{30, 0}, {30, 10}}), 4)});
    CHECK(art->fillBounds.box() == Rectangle{0, 0, 30, 10}); // the curve, not its control point
    // Half the stroke width, 2, is added around the line at x 30: right to 32, up to -2 and down
    // to 12.
    CHECK(art->bounds.box() == Rectangle{0, -2, 32, 14});
    CHECK(art->contains({10, 5})); // painted, though nothing is seen of it
    CHECK_FALSE(art->contains({1, 1}));
    CHECK(art->contains({31.5, 5}));
    CHECK_FALSE(art->contains({31.5, 5}, true));
}
