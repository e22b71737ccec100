/*
 * Supplies value types for positions, boxes and transforms. Rectangle stores a corner and a size,
 * while Bounds stores four edges and gathers points until box() turns it into a Rectangle. Matrix
 * maps single points, or a Bounds to the upright box around its transformed corners.
 */
#pragma once
// 2D geometry in design units. The y axis points down.

#include <algorithm>
#include <cmath>
#include <limits>

namespace platform {

struct Point {
    double x = 0, y = 0;

    friend bool operator==(const Point&, const Point&) = default;
    friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend Point operator*(Point a, double factor) { return {a.x * factor, a.y * factor}; }
    double length() const { return std::hypot(x, y); }
};

struct Rectangle {
    double x = 0, y = 0, width = 0, height = 0;

    static Rectangle ofEdges(double left, double top, double right, double bottom) {
        return {left, top, right - left, bottom - top};
    }
    double left() const { return x; }
    double top() const { return y; }
    double right() const { return x + width; }
    double bottom() const { return y + height; }
    Point center() const { return {x + width / 2, y + height / 2}; }
    // Written as a negation so that a NaN size counts as empty, just as a zero or negative one
    // does.
    bool empty() const { return !(width > 0 && height > 0); }

    // The right and bottom edges are outside: with x = 0 and width = 10, 0 is contained but 10 is
    // not, so adjacent rectangles share no point.
    bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
    bool intersects(const Rectangle& r) const {
        return !empty() && !r.empty() && x < r.right() && r.x < right() && y < r.bottom() && r.y < bottom();
    }
    Rectangle intersection(const Rectangle& r) const {
        if (!intersects(r)) return {};
        return ofEdges(std::max(x, r.x), std::max(y, r.y), std::min(right(), r.right()),
                       std::min(bottom(), r.bottom()));
    }
    friend bool operator==(const Rectangle&, const Rectangle&) = default;
};

// An axis-aligned bounding box that grows around what is added to it. It starts out empty.
struct Bounds {
    // The edges start out inverted, so the first point replaces them all: adding (3, 5) gives left
    // = right = 3 and top = bottom = 5.
    double left = std::numeric_limits<double>::infinity(), top = left, right = -left, bottom = -left;

    // A single point is not empty here, although box() then returns a Rectangle of zero size,
    // whose own empty() is true.
    bool empty() const { return !(left <= right && top <= bottom); }
    void add(Point p) {
        left = std::min(left, p.x), right = std::max(right, p.x);
        top = std::min(top, p.y), bottom = std::max(bottom, p.y);
    }
    // Adding a default Bounds changes nothing, because its infinite edges lose every comparison.
    void add(const Bounds& b) {
        left = std::min(left, b.left), right = std::max(right, b.right);
        top = std::min(top, b.top), bottom = std::max(bottom, b.bottom);
    }
    Rectangle box() const { return empty() ? Rectangle{} : Rectangle::ofEdges(left, top, right, bottom); }
};

// An affine transform: x' = a·x + c·y + tx and y' = b·x + d·y + ty, where the fields x and y are tx and ty.
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    static Matrix moved(double x, double y) { return {1, 0, 0, 1, x, y}; }
    static Matrix scaled(double x, double y) { return {x, 0, 0, y, 0, 0}; }
    static Matrix turned(double degrees);

    Point apply(Point p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    // Leaves out the translation, as suits differences between points, such as directions.
    Point applyLinear(Point p) const { return {a * p.x + c * p.y, b * p.x + d * p.y}; }
    Bounds apply(const Bounds&) const; // Returns the bounding box of the transformed corners.
    double determinant() const { return a * d - b * c; }
    // An infinite or NaN x or y makes the sum non-finite, so one test covers both.
    bool invertible() const { return std::isfinite(determinant()) && determinant() != 0 && std::isfinite(x + y); }
    [[nodiscard]] Matrix inverted() const;

    // Composes two transforms; `inner` is applied first.
    friend Matrix operator*(const Matrix& outer, const Matrix& inner) {
        // The inner translation passes through the whole outer transform: scaled(2, 2) * moved(10,
        // 0) has x = 20, but moved(10, 0) * scaled(2, 2) has x = 10.
        const Point o = outer.apply(Point{inner.x, inner.y});
        return {outer.a * inner.a + outer.c * inner.b,
                outer.b * inner.a + outer.d * inner.b,
                outer.a * inner.c + outer.c * inner.d,
                outer.b * inner.c + outer.d * inner.d,
                o.x,
                o.y};
    }
    friend bool operator==(const Matrix&, const Matrix&) = default;
};

} // namespace platform
