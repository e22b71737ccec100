/*
 * Computes random points, angles, line crossings and the rectangles of grid cells, without keeping
 * any state. The grid functions share one model: a cell plus its gap is a pitch, and the number of
 * pitches that fit in the area decides how many lines are used. The condensed layouts pick one of
 * three arrangements by count, then leave the placing to one column-wise helper. The box collision
 * test runs the segment test against each side in turn.
 */
#include "engine/util/GeomUtils.h"

#include "engine/util/Utils.h"
#include "platform/base/random.h"
#include "platform/data/numbers.h"

namespace engine::GeomUtils {

namespace {
using Rectangles = std::vector<Rectangle>;

// Rounds the quotient up for a non-negative count and a positive divisor: 7 by 3 gives 9 / 3 = 3.
int ceilDivided(int count, int by) { return (count + by - 1) / by; }
// The minimum of 1 lets callers divide by the result even when the space is smaller than one
// pitch.
int fitting(double space, double pitch) { return std::max(toInt(std::floor(space / pitch)), 1); }

Rectangle scaled(const Rectangle& cell, double scale) { return {0, 0, cell.width * scale, cell.height * scale}; }

struct Corner { // The first cell's corner, in whole units.
    double x, y;
    Corner(double x, double y) : x(std::trunc(x)), y(std::trunc(y)) {}
};

// Column by column, each filled from the top.
Rectangles columnsOf(int count, int rows, const Rectangle& cell, double gap, double x, double y) {
    // The integer division i / rows picks the column and the remainder the row: with 3 rows, cell
    // 5 lands in column 1, row 2. So rows must be positive.
    Rectangles cells;
    for (int i = 0; i < count; ++i)
        cells.push_back(
            {x + i / rows * (cell.width + gap), y + i % rows * (cell.height + gap), cell.width, cell.height});
    return cells;
}

// Up to `rows` cells form a single row. Up to rows * fit cells use the fewest rows that fit the
// width. Beyond that, the grid keeps its full number of rows and adds columns to the right.
Rectangles condensedSideways(int count, const Rectangle& area, const Rectangle& cell, int rows, double gap) {
    const double cw = cell.width + gap, ch = cell.height + gap;
    const int fit = fitting(area.width, cw);
    if (count <= rows) {
        // The run has one gap fewer than it has cells, so a gap is added back before halving.
        const Corner first(area.x + (area.width - count * cw + gap) / 2, area.y + (area.height - ch) / 2);
        return columnsOf(count, 1, cell, gap, first.x, first.y);
    }
    if (count <= rows * fit) {
        // With 3 rows, a fit of 4 and 7 cells, this gives 2 rows and 4 columns.
        const int usedRows = ceilDivided(count, fit), usedColumns = ceilDivided(count, usedRows);
        const Corner first(area.x + (area.width - usedColumns * cw) / 2, area.y + (area.height - usedRows * ch) / 2);
        return columnsOf(count, usedRows, cell, gap, first.x, first.y);
    }
    const Corner first(area.x, area.y + (area.height - rows * ch) / 2);
    return columnsOf(count, rows, cell, gap, area.x, first.y);
}

// The downward counterpart: a single centred column, then as few columns as the height allows,
// then the full number of columns with more rows below.
Rectangles condensedDownward(int count, const Rectangle& area, const Rectangle& cell, int columns, int rows,
                             double gap) {
    const double cw = cell.width + gap, ch = cell.height + gap;
    const int fit = fitting(area.height, ch);
    if (count <= columns) {
        const Corner first(area.x + (area.width - cell.width) / 2, area.y + (area.height - count * ch) / 2);
        return columnsOf(count, count, cell, gap, first.x, first.y);
    }
    if (count <= columns * fit) {
        const int usedColumns = ceilDivided(count, fit), usedRows = ceilDivided(count, usedColumns);
        const Corner first(area.x + (area.width - (usedColumns * cw + gap)) / 2,
                           area.y + (area.height - usedRows * ch) / 2);
        return columnsOf(count, usedRows, cell, gap, gap + first.x, gap + first.y);
    }
    const Corner first(area.x + (area.width - columns * cw) / 2, 0);
    // The row count grows with the cells: 10 cells in 3 columns with 2 rows asked for become 4
    // rows, filled 4, 4 and 2.
    return columnsOf(count, std::max(rows, ceilDivided(count, columns)), cell, gap, gap + first.x, gap);
}
} // namespace

double randomInRange(double min, double max) { return randomUnit() * (max - min + 1) + min; }
// For whole, non-negative bounds each integer is equally likely, both ends included: 1 and 6 draw
// from [1, 7), which truncates to 1 to 6.
int randomInt(double min, double max) { return toInt(randomInRange(min, max)); }

Point getRandomPointInRectangle(const Rectangle& r) {
    return getRandomPositionInside(r.left(), r.top(), r.right(), r.bottom());
}

Point getRandomPositionInside(double x1, double y1, double x2, double y2) {
    const double x = Utils::randNumInRange(x1, x2);
    return {x, Utils::randNumInRange(y1, y2)};
}

Point getRandomPositionOutside(double x1, double y1, double x2, double y2) {
    const bool acrossTopOrBottom = randomUnit() > 0.5;
    // One number gives the place along the side, the other chooses between the two opposite sides;
    // their roles swap with the orientation.
    const double first = randomUnit(), second = randomUnit();
    if (acrossTopOrBottom) return {x2 - x2 * first, second > 0.5 ? y1 : y2};
    return {first > 0.5 ? x1 : x2, y2 - y2 * second};
}

// Picks one of four strips, left, top, right or bottom, with equal chance whatever their areas.
// The strips overlap at the corners, so points are denser there. The inner rectangle must lie
// inside the outer one.
Point getPointWithinRects(const Rectangle& outer, const Rectangle& inner) {
    const double side = randomUnit();
    if (side < 0.25) return getRandomPositionInside(outer.left(), outer.top(), inner.left(), outer.bottom());
    if (side < 0.5) return getRandomPositionInside(outer.left(), outer.top(), outer.right(), inner.top());
    if (side < 0.75) return getRandomPositionInside(inner.right(), outer.top(), outer.right(), outer.bottom());
    return getRandomPositionInside(outer.left(), inner.bottom(), outer.right(), outer.bottom());
}

double radiansBetween(double x1, double y1, double x2, double y2) {
    const double dx = x1 - x2, dy = y1 - y2;
    // The arctangent covers half a turn, so π is added unless the second point lies to the right.
    // Going from (1, 0) to (0, 0), dx is 1 and the result is π.
    return std::atan(dy / dx) + (dx >= 0 ? std::numbers::pi : 0);
}

double degreesBetween(double x1, double y1, double x2, double y2) {
    // The differences run from the second point to the first: (0, 0) and (10, 0) give 180.
    return radianToDegree(std::atan2(y1 - y2, x1 - x2));
}

Point getPointOffsetFromRotation(double x, double y, double degrees, double dx, double dy) {
    // The offset is turned before the position is added, so it swings around (x, y).
    return Point{x, y} + Matrix::turned(degrees).apply(Point{dx, dy});
}

// Returns the point where the two segments cross, or nothing when they miss or either has no
// length.
std::optional<Point> lineIntersection(const Point& a1, const Point& a2, const Point& b1, const Point& b2) {
    if (a1 == a2 || b1 == b2) return {};
    // This compares addresses, not coordinates: segments that share an end as the same Point
    // object do not count as crossing. It works because the parameters are references; taking them
    // by value would disable it.
    if (&a1 == &b1 || &a1 == &b2 || &a2 == &b1 || &a2 == &b2) return {};

    const double length = distPoint(a1, a2);
    const Point along = (a2 - a1) * (1 / length);
    const auto turned = [&](Point b) { // Rotates so that a1 is the origin and a2 lies on the x axis.
        b = b - a1;
        return Point{b.x * along.x + b.y * along.y, b.y * along.x - b.x * along.y};
    };
    const Point from = turned(b1), to = turned(b2);
    // Both ends on one side of the x axis means no crossing. Passing this test also means that the
    // y values differ, so the division below has a non-zero divisor.
    if ((from.y < 0) == (to.y < 0)) return {};
    // Finds where the second segment meets the x axis: from (2, -1) to (6, 3) gives 6 + (2 - 6) *
    // 3 / 4 = 3.
    const double place = to.x + (from.x - to.x) * to.y / (to.y - from.y);
    if (place < 0 || place > length) return {};
    return a1 + along * place;
}

bool lineIntersectLine(Point p1, Point p2, Point p3, Point p4, bool asSegments) {
    // Each line is held as a * x + b * y + c = 0, which both of its points satisfy.
    const double a1 = p2.y - p1.y, b1 = p1.x - p2.x, c1 = p2.x * p1.y - p1.x * p2.y;
    const double a2 = p4.y - p3.y, b2 = p3.x - p4.x, c2 = p4.x * p3.y - p3.x * p4.y;
    const double determinant = a1 * b2 - a2 * b1;
    // Parallel lines have a zero determinant. So do lines that coincide, hence overlapping
    // segments also return false.
    if (determinant == 0) return false;
    if (!asSegments) return true;
    const Point crossing{(b1 * c2 - b2 * c1) / determinant, (a2 * c1 - a1 * c2) / determinant};
    // The crossing already lies on the line, so it is between the ends when it is no farther from
    // either than they are from each other. The distances stay squared, which avoids roots.
    // Touching an end counts.
    const auto on = [&](Point from, Point to) {
        const double length = distSquaredPt(from, to);
        return distSquaredPt(crossing, from) <= length && distSquaredPt(crossing, to) <= length;
    };
    return on(p1, p2) && on(p3, p4);
}

bool lineRectCollision(const Rectangle& box, const Rectangle& lineBox, bool downward) {
    if (!box.intersects(lineBox)) return false;
    const Point start{lineBox.left(), downward ? lineBox.top() : lineBox.bottom()};
    const Point end{lineBox.right(), downward ? lineBox.bottom() : lineBox.top()};
    const Point corners[] = {
        {box.left(), box.top()}, {box.right(), box.top()}, {box.right(), box.bottom()}, {box.left(), box.bottom()}};
    // The modulo joins the last corner to the first. A diagonal wholly inside the box meets no
    // side and gives false.
    for (int side = 0; side < 4; ++side)
        if (lineIntersectLine(start, end, corners[side], corners[(side + 1) % 4])) return true;
    return false;
}

uint32_t getLayoutCapacity(const Rectangle& area, const Rectangle& cell, int columns, int rows, double gap) {
    if (columns + rows <= 0) return 0;
    // Each column takes a cell and a gap, the last one too: a width of 320 with cells of 90 and a
    // gap of 10 holds 3.
    if (columns <= 0) columns = toInt(std::floor(area.width / (cell.width + gap)));
    if (rows <= 0) rows = toInt(std::floor(area.height / (cell.height + gap)));
    // Negative counts are raised to 0 before the cast, which would otherwise turn them into huge
    // numbers.
    return static_cast<uint32_t>(std::max(columns, 0)) * static_cast<uint32_t>(std::max(rows, 0));
}

// Scales the cell, keeping its proportions, to fill the area. At least one count must be positive.
// With one count free, gaps also surround the cells: 3 columns in 320 with gaps of 20 leave (320 -
// 80) / 3 = 80 each. With both given, gaps lie between cells and the smaller scale wins, so both
// directions fit.
Rectangle getLayoutCellRect(const Rectangle& area, const Rectangle& cell, int columns, int rows, double gap) {
    if (columns <= 0) return scaled(cell, (area.height - gap * (rows + 1)) / rows / cell.height);
    if (rows <= 0) return scaled(cell, (area.width - gap * (columns + 1)) / columns / cell.width);
    const double across = (area.width - gap * (columns - 1)) / columns / cell.width;
    const double down = (area.height - gap * (rows - 1)) / rows / cell.height;
    return scaled(cell, std::min(across, down));
}

Rectangles getGridRects(int count, const Rectangle& area, const Rectangle& cell, int columns, int rows, double gap,
                        bool horizontal) {
    const double cw = cell.width + gap, ch = cell.height + gap;
    const bool roomLeft = count < static_cast<int>(getLayoutCapacity(area, cell, columns, rows, gap));
    const int fit = horizontal ? fitting(area.width, cw) : fitting(area.height, ch);
    const int wanted = horizontal ? rows : columns, needed = ceilDivided(count, fit);
    // Rows if horizontal, otherwise columns.
    const int lines = std::max(wanted > 0 ? std::min(wanted, needed) : needed, 1);
    // Once the count reaches the capacity, lines lengthen past the area instead of increasing: 10
    // cells in 2 rows with a fit of 3 get 5 per row.
    const int perLine = roomLeft ? fit : ceilDivided(count, lines);

    Rectangles cells;
    // Cells beyond the last line are dropped, so the result can be shorter than `count`. A count
    // of 0 skips the loop and its divisions.
    for (int i = 0; i < std::min(count, lines * perLine); ++i) {
        const int line = i / perLine, place = i % perLine;
        Rectangle placed = cell;
        if (horizontal) {
            placed.x += area.left() + place * cw;
            placed.y += lines < 2 ? (area.height - cell.height) / 2 : area.top() + line * ch;
        } else {
            placed.x = lines < 2 ? (area.width - cell.width) / 2 : area.left() + line * cw;
            placed.y = area.top() + gap + place * ch;
        }
        cells.push_back(placed);
    }
    return cells;
}

Rectangles getGridRectsCondensed(int count, const Rectangle& area, const Rectangle& cell, int columns, int rows,
                                 double gap, bool horizontal) {
    if (count <= 0) return {};
    // Raising the line count to 1 keeps the divisors in the helpers above zero.
    if (horizontal) return condensedSideways(count, area, cell, std::max(rows, 1), gap);
    return condensedDownward(count, area, cell, std::max(columns, 1), rows, gap);
}

} // namespace engine::GeomUtils
