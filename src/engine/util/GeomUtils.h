#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"

#include <cstdint>
#include <numbers>
#include <optional>
#include <vector>

// Distances, angles, intersections, random points and grid layout. The y axis points down.
namespace engine::GeomUtils {

// --- Randomness
double randomInRange(double min, double max); // Returns a real number in [min, max + 1), unlike Utils::randNumInRange.
int randomInt(double min, double max);        // The same, truncated toward zero.
Point getRandomPointInRectangle(const Rectangle&);
Point getRandomPositionInside(double x1, double y1, double x2, double y2);
// Returns a point on a line through one of the sides.
Point getRandomPositionOutside(double x1, double y1, double x2, double y2);
Point getPointWithinRects(const Rectangle& outer, const Rectangle& inner); // Returns a point between the two outlines.

// --- Distances
inline double distFromDelta(double dx, double dy) { return std::hypot(dx, dy); }
inline double dist(double x1, double y1, double x2, double y2) { return distFromDelta(x2 - x1, y2 - y1); }
inline double distPoint(Point p, Point q) { return dist(p.x, p.y, q.x, q.y); }
constexpr double distSquared(double x1, double y1, double x2, double y2) {
    return (x2 - x1) * (x2 - x1) + (y2 - y1) * (y2 - y1);
}
constexpr double distSquaredPt(Point p, Point q) { return distSquared(p.x, p.y, q.x, q.y); }
template <class S> double spatialDistance(const S& a, const S& b) { return dist(a->x, a->y, b->x, b->y); }

// --- Angles. The radian functions point from the first point to the second, the degree functions the opposite way.
double radiansBetween(double x1, double y1, double x2, double y2); // From −π/2 to 3π/2; NaN for equal points.
inline double radiansBetweenPts(Point p1, Point p2) { return radiansBetween(p1.x, p1.y, p2.x, p2.y); }
double degreesBetween(double x1, double y1, double x2, double y2); // From −180 to 180.
inline double degreesBetweenPts(Point p1, Point p2) { return degreesBetween(p1.x, p1.y, p2.x, p2.y); }
constexpr double radianToDegree(double radians) { return 180 * radians / std::numbers::pi; }
constexpr double degreeToRadian(double degrees) { return degrees / 180 * std::numbers::pi; }
Point getPointOffsetFromRotation(double x, double y, double degrees, double dx, double dy);

// --- Intersections
std::optional<Point> lineIntersection(const Point& a1, const Point& a2, const Point& b1, const Point& b2);
bool lineIntersectLine(Point p1, Point p2, Point p3, Point p4, bool asSegments = true);
// Whether the falling or rising diagonal of `lineBox` intersects a side of the box.
bool lineRectCollision(const Rectangle& box, const Rectangle& lineBox, bool downward = true);

// --- Grid layout. A column or row count of 0 means as many as fit.
constexpr int ANY_NUMBER = 0;
uint32_t getLayoutCapacity(const Rectangle& area, const Rectangle& cell, int columns, int rows, double gap);
Rectangle getLayoutCellRect(const Rectangle& area, const Rectangle& cell, int columns, int rows, double gap);
// A horizontal grid fills row by row, a vertical one column by column.
std::vector<Rectangle> getGridRects(int count, const Rectangle& area, const Rectangle& cell, int columns, int rows,
                                    double gap, bool horizontal = true);
// The grid is centred while it fits. Beyond that it grows to the right (horizontal) or downward, for scrolling.
std::vector<Rectangle> getGridRectsCondensed(int count, const Rectangle& area, const Rectangle& cell, int columns,
                                             int rows, double gap = 0, bool horizontal = true);

} // namespace engine::GeomUtils
