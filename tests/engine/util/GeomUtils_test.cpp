/*
 * Checks angles, line crossings and grid layouts with small whole numbers that can be worked out
 * by hand. The functions keep no state between calls, and the cases centre on conventions a caller
 * can easily mistake, such as the direction of an angle or a grid dimension of 0.
 */
#include "engine/util/GeomUtils.h"
#include "engine/util/PointUtils.h"

#include <doctest/doctest.h>

using namespace engine;
using namespace engine::GeomUtils;

TEST_CASE("the two families of angles look opposite ways") {
    constexpr double pi = std::numbers::pi;
    const struct {
        Point from, to;
        // The radians point from the first point to the second and run up from 0 past pi; the
        // degrees point back the other way and may be negative.
        double radians, degrees;
    } cases[] = {{{0, 0}, {10, 0}, 0, 180},
                 {{10, 0}, {0, 0}, pi, 0},
                 {{0, 0}, {0, 10}, pi / 2, -90},
                 {{0, 10}, {0, 0}, 3 * pi / 2, 90}};
    for (const auto& c : cases) {
        CHECK(radiansBetweenPts(c.from, c.to) == doctest::Approx(c.radians));
        CHECK(degreesBetweenPts(c.from, c.to) == doctest::Approx(c.degrees));
    }
    // Equal points have no direction and give NaN here, whereas getUnitDirectionOfVector falls
    // back to {1, 0}.
    CHECK(std::isnan(radiansBetween(1, 1, 1, 1)));
    CHECK(distPoint(getPointOffsetFromRotation(10, 20, 90, 5, 0), {10, 25}) < 1e-9);
    CHECK(PointUtils::getUnitDirectionOfVector({0, 0}) == Point{1, 0});
    CHECK(PointUtils::getRadiansBetweenPoints({0, 0}, {0, 3}) == doctest::Approx(pi / 2));
}

TEST_CASE("line intersections") {
    const Point a{0, 0}, b{10, 0}, c{5, -5}, d{5, 5}, above{3, -1};
    CHECK(lineIntersection(a, b, c, d) == Point{5, 0});
    CHECK_FALSE(lineIntersection(a, b, c, above));
    // Lines given the same object as an end do not count as crossing, but an equal copy of it
    // does, as the next check shows.
    CHECK_FALSE(lineIntersection(a, b, a, d));
    CHECK(lineIntersection(a, b, Point(a), c));
    // With false the lines run on beyond their ends: this one, extended, meets y = 0 at x = 2.5.
    CHECK(lineIntersectLine(a, b, c, above, false));
    CHECK_FALSE(lineIntersectLine(a, b, c, above));
    CHECK_FALSE(lineIntersectLine(a, b, {0, 1}, {10, 1}, false));
    const Rectangle box{0, 0, 10, 10};
    CHECK(lineRectCollision(box, {5, 5, 10, 10}));
    CHECK_FALSE(lineRectCollision(box, {2, 2, 5, 5}));
    CHECK_FALSE(lineRectCollision(box, {10, 0, 5, 5}));
}

TEST_CASE("grid cells are laid out within their area") {
    const Rectangle area{0, 0, 340, 220}, cell{0, 0, 100, 100};
    CHECK(getLayoutCapacity(area, cell, 4, 2, 10) == 8);
    // A 0 stands for as many as fit: three columns of 100 with gaps take 320 of 340. With both at
    // 0 the result is 0.
    CHECK(getLayoutCapacity(area, cell, 0, 2, 10) == 6);
    CHECK(getLayoutCapacity(area, cell, 0, 0, 10) == 0);
    CHECK(getLayoutCellRect(area, cell, 3, 1, 10) == Rectangle{0, 0, 320.0 / 3, 320.0 / 3});
    CHECK(getLayoutCellRect(area, cell, 0, 2, 10) == Rectangle{0, 0, 95, 95});

    const auto two = getGridRectsCondensed(2, area, cell, 0, 2, 10);
    // The pair is 210 wide and centred: (340 - 210) / 2 = 65.
    CHECK(two == std::vector<Rectangle>{{65, 55, 100, 100}, {175, 55, 100, 100}});
    const auto five = getGridRectsCondensed(5, area, cell, 0, 2, 10);
    // With two rows given, cells fill a column before the next begins, so the fifth stands two
    // columns of 110 to the right.
    CHECK(five.back() == Rectangle{five[0].x + 220, five[0].y, 100, 100});
    CHECK(five[1] == Rectangle{five[0].x, five[0].y + 110, 100, 100});
    CHECK(getGridRectsCondensed(20, area, cell, 0, 2, 10).back().x == 990);              // scrolls to the right
    CHECK(getGridRectsCondensed(20, area, cell, 3, 0, 10, false).back().x < area.width); // or downward
    CHECK(getGridRects(5, area, cell, 3, 2, 10)[3] == Rectangle{0, 110, 100, 100});
    CHECK(getGridRects(5, {0, 0, 50, 50}, cell, 0, 0, 10).size() == 5); // narrower than one cell
}
