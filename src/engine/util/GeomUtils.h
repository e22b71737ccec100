#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"

#include <cstdint>
#include <numbers>
#include <optional>
#include <vector>

// Distances, angles, crossings, chance, and the layout of equal cells. The y axis points down.
namespace engine::GeomUtils {

// --- chance
double randomInRange(double min, double max); // a real, up to but without max + 1
int randomInt(double min, double max);        // the same, cut toward zero
Point getRandomPointInRectangle(const Rectangle&);
Point getRandomPositionInside(double x1, double y1, double x2, double y2);
Point getRandomPositionOutside(double x1, double y1, double x2, double y2); // on the lines through the sides
Point getPointWithinRects(const Rectangle& outer, const Rectangle& inner);  // in the frame between them

// --- distances
inline double distFromDelta(double dx, double dy) { return std::hypot(dx, dy); }
inline double dist(double x1, double y1, double x2, double y2) { return distFromDelta(x2 - x1, y2 - y1); }
inline double distPoint(Point p, Point q) { return dist(p.x, p.y, q.x, q.y); }
constexpr double distSquared(double x1, double y1, double x2, double y2) {
    return (x2 - x1) * (x2 - x1) + (y2 - y1) * (y2 - y1);
}
constexpr double distSquaredPt(Point p, Point q) { return distSquared(p.x, p.y, q.x, q.y); }
template <class S> double spatialDistance(const S& a, const S& b) { return dist(a->x, a->y, b->x, b->y); }

// --- angles. The two families lie half a turn apart: radians look from the first point to the second, degrees back.
double radiansBetween(double x1, double y1, double x2, double y2); // −π/2 to 3π/2; NaN for equal points
inline double radiansBetweenPts(Point p1, Point p2) { return radiansBetween(p1.x, p1.y, p2.x, p2.y); }
double degreesBetween(double x1, double y1, double x2, double y2); // −180 to 180
inline double degreesBetweenPts(Point p1, Point p2) { return degreesBetween(p1.x, p1.y, p2.x, p2.y); }
constexpr double radianToDegree(double radians) { return 180 * radians / std::numbers::pi; }
constexpr double degreeToRadian(double degrees) { return degrees / 180 * std::numbers::pi; }
Point getPointOffsetFromRotation(double x, double y, double degrees, double dx, double dy);

// --- crossings
// Where segment a crosses segment b. Segments that end in one and the same Point (not an equal one) don't cross.
std::optional<Point> lineIntersection(const Point& a1, const Point& a2, const Point& b1, const Point& b2);
bool lineIntersectLine(Point p1, Point p2, Point p3, Point p4, bool asSegments = true);
// Whether a diagonal of lineBox, from the left down or up, crosses a side of the box.
bool lineRectCollision(const Rectangle& box, const Rectangle& lineBox, bool downward = true);

// --- cells in an area. Columns or rows of 0: as many as fit.
constexpr int ANY_NUMBER = 0;
uint32_t getLayoutCapacity(const Rectangle& area, const Rectangle& cell, int columns, int rows, double gap);
Rectangle getLayoutCellRect(const Rectangle& area, const Rectangle& cell, int columns, int rows, double gap);
// Horizontal: row by row, else column by column.
std::vector<Rectangle> getGridRects(int count, const Rectangle& area, const Rectangle& cell, int columns, int rows,
                                    double gap, bool horizontal = true);
// Centred while the cells fit; beyond that the grid grows to the right, or else downward, and scrolls.
std::vector<Rectangle> getGridRectsCondensed(int count, const Rectangle& area, const Rectangle& cell, int columns,
                                             int rows, double gap = 0, bool horizontal = true);

} // namespace engine::GeomUtils
