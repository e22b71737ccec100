/*
 * Checks filters by painting one small square inside a filtered layer and reading single pixels
 * around its edges. The square covers columns and rows 8 to 11, so the reach of a blur or the
 * offset of a shadow can be counted in pixels from there. Extreme settings and the limit on a
 * filter's cost are tested as well.
 */
#include "drawings.h"

#include "platform/paint/filtering.h"
#include "platform/paint/pixelMath.h"

#include <doctest/doctest.h>

using namespace platform;
using Kind = DrawList::Kind;

namespace {

// An object of 4 × 4 pixels at (8, 8) under a filter.
Pixels filtered(const Filter& filter, double scale = 1, Color color = 0xFFFFFFFF) {
    // The layer only points to these filters, so they have to live until paintOnce has returned.
    const Filters filters{filter};
    const auto art = artOf({filled(rectangle(8, 8, 4, 4), color)});
    DrawList list;
    list.scale = scale;
    list.commands = {{.kind = Kind::Layer, .layer = {.filters = &filters, .bounds = art->bounds}}, shown(art), {}};
    Pixels pixels(20, 20);
    paintOnce(list, pixels, Quality::Low);
    return pixels;
}

} // namespace

TEST_CASE("a blur spreads what there is") {
    const Pixels pixels = filtered(Filter::blur(3, 1));
    // A window of 3 around column 7 takes in one column of the object, a third of 255 or 0x55;
    // around column 8 it takes in two, 0xAA. A height of 1 leaves the rows above untouched.
    CHECK(pixels.row(9)[7] == 0x55555555);
    CHECK(pixels.row(9)[8] == 0xAAAAAAAA);
    CHECK(pixels.row(9)[9] == 0xFFFFFFFF);
    CHECK(pixels.row(7)[9] == 0);
    // A window of 4 around the centre 6.5 ends at 8.5, so half a column out of 4 counts: 255 / 8
    // is about 32.
    CHECK(alphaOf(filtered(Filter::blur(4, 1)).row(9)[6]) == 32);   // half a pixel further
    CHECK(filtered(Filter::blur(1.5, 0.5), 2).data == pixels.data); // lengths scale with the picture
}

TEST_CASE("shadows and glows") {
    Filter shadow = Filter::dropShadow();
    // At 90 degrees the shadow falls straight down, and 3 pixels further it covers rows 11 to 14.
    // A blur of 1 keeps its edges sharp.
    shadow.blurX = shadow.blurY = 1, shadow.distance = 3, shadow.angle = 90, shadow.color = 0x80FF0000;
    const uint32_t red = premultiplied(shadow.color);
    // Paints anew with the current settings at each call, so a subcase may change the shadow
    // first. Doctest runs the test case from its start for each subcase, so such changes do not
    // add up.
    const auto at = [&](int x, int y) { return filtered(shadow).row(y)[x]; };
    CHECK(at(9, 9) == 0xFFFFFFFF);
    CHECK(at(9, 14) == red);
    CHECK(at(9, 15) == 0);
    SUBCASE("knocked out") {
        shadow.knockout = true;
        // Row 11 is where object and shadow overlap; knocking out clears it, whereas hiding the
        // object below shows the shadow there.
        CHECK(at(9, 11) == 0);
        CHECK(at(9, 12) == red);
    }
    SUBCASE("without the object") {
        shadow.hideObject = true;
        CHECK(at(9, 9) == 0);
        CHECK(at(9, 11) == red);
    }
    SUBCASE("inside") {
        shadow.inner = true;
        CHECK(at(9, 14) == 0);
        // An inner shadow falls from the upper edge onto rows 8 to 10. Half red over white leaves
        // 0x7F of green and blue.
        CHECK(at(9, 10) == 0xFFFF7F7F);
        CHECK(at(9, 11) == 0xFFFFFFFF);
    }
    SUBCASE("a strong glow is an outline") {
        Filter glow = Filter::glow();
        // The strength lifts even the faint corner, a ninth of full coverage, to opaque, while
        // zero stays zero two columns out.
        glow.blurX = glow.blurY = 3, glow.strength = 1000;
        const Pixels pixels = filtered(glow);
        CHECK(pixels.row(9)[7] == 0xFFFF0000);
        CHECK(pixels.row(7)[7] == 0xFFFF0000);
        CHECK(pixels.row(9)[6] == 0);
    }
}

TEST_CASE("a bevel lights one side and shades the other") {
    Filter bevel = Filter::bevel();
    bevel.distance = 1, bevel.angle = 90, bevel.blurX = bevel.blurY = 1;
    const Pixels pixels = filtered(bevel, 1, 0xFF808080);
    CHECK(pixels.row(8)[9] == 0xFFFFFFFF);
    CHECK(pixels.row(9)[9] == 0xFF808080);
    CHECK(pixels.row(11)[9] == 0xFF000000);
}

TEST_CASE("a colour matrix works on straight colours") {
    // Four rows for red, green, blue and alpha, with an offset in the fifth column: red and blue
    // are swapped and blue gains 50. Added to premultiplied values at alpha 0x80, the 50 would
    // come back as about 100.
    Filter swap{.kind = Filter::ColorMatrix, .matrix = {0, 0, 1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0, 50, 0, 0, 0, 1, 0}};
    const Color seen = straight(filtered(swap, 1, 0x80204060).row(9)[9]);
    CHECK(redOf(seen) == 0x60);
    CHECK(greenOf(seen) == 0x40);
    CHECK(blueOf(seen) == 0x20 + 50);
}

TEST_CASE("filters with impossible settings leave the object to be seen") {
    constexpr double nothing = std::numeric_limits<double>::quiet_NaN();
    const auto shadow = [](double distance, double angle, double blur, double strength, int quality) {
        return Filter{.kind = Filter::DropShadow,
                      .distance = distance,
                      .angle = angle,
                      .blurX = blur,
                      .blurY = blur,
                      .strength = strength,
                      .quality = quality};
    };
    // Only the object itself is checked, at (9, 9): huge, negative and NaN settings may cost the
    // shadow but not the white square.
    for (const Filter& filter : {shadow(1e8, 45, 4, 1, 1), shadow(4, 45, 1e9, 1, 1'000'000), shadow(4, 45, -5, 1, -5),
                                 shadow(nothing, nothing, nothing, nothing, 1)})
        CHECK(filtered(filter).row(9)[9] == 0xFFFFFFFF);
}

TEST_CASE("the work spent on a filter is bounded by the visible area") {
    Filter heavy = Filter::blur(255, 255);
    heavy.quality = 15;
    const PixelBox padded{0, 0, 2500, 2500};
    // The filter and the padded box of 6.25 million pixels are the same in both checks; a view of
    // 5,000 pixels does not justify that work, one of about 2 million does.
    CHECK_FALSE(isWithinFilterBudget({heavy}, padded, {0, 0, 100, 50}));
    CHECK(isWithinFilterBudget({heavy}, padded, {0, 0, 1920, 1080}));
}
