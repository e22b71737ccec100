/*
 * Computes with areas by handing them to an integer polygon library. A path is flattened into
 * contours, `Clipping::paths` rounds these to a grid, the library does its work, and
 * `Clipping::region` converts the result back. As contours enter a Region only through that last
 * step, none is empty and holes wind against their outer contours. The methods below rely on both.
 */
#include "art-compiler/svg/Region.h"

#include <polyclipping/clipper.hpp>

namespace art {

namespace {

constexpr double gridSteps = 400; // per unit; the clipping library works on integers
constexpr double flatness = 0.03; // how far a polygon may stray from its curve

// Expects a path that begins with a Move. Each step consumes one point, except a Curve, which
// consumes its control point and its end.
std::vector<Region::Contour> flatten(const Path& path) {
    std::vector<Region::Contour> contours;
    const Point* next = path.points.data();
    for (const Path::Step step : path.steps) {
        if (step == Path::Move) contours.emplace_back();
        if (step == Path::Curve) {
            const Point from = contours.back().back(), control = *next++, to = *next;
            // A quadratic curve cut into n equal parts strays from its chords by at most |from - 2
            // control + to| / 4n², which is solved for n here. From (0, 0) over (5, 5) to (10, 0)
            // the length is 10, so n is 10. A straight, evenly spaced curve gives 0 and adds no
            // inner points.
            const double count = std::ceil(std::sqrt((from - control * 2 + to).length() / (4 * flatness)));
            for (int i = 1; i < count; ++i) {
                const double t = i / count;
                contours.back().push_back(from * ((1 - t) * (1 - t)) + control * (2 * t * (1 - t)) + to * (t * t));
            }
        }
        // Adds the end point of every kind of step. For a curve, `next` was left on `to` for this
        // purpose.
        contours.back().push_back(*next++);
    }
    return contours;
}

} // namespace

// Converts between regions and the clipping library's types.
struct Region::Clipping {
    // Coordinates snap to 1/400 of a unit: 1.234 becomes 494 and comes back as 1.235.
    static ClipperLib::Paths paths(const std::vector<Contour>& contours) {
        ClipperLib::Paths result;
        for (const Contour& contour : contours) {
            ClipperLib::Path& path = result.emplace_back();
            for (const Point p : contour)
                path.emplace_back(std::llround(p.x * gridSteps), std::llround(p.y * gridSteps));
        }
        return result;
    }

    static Region region(ClipperLib::Paths paths) {
        ClipperLib::CleanPolygons(paths);
        Region result;
        for (const ClipperLib::Path& path : paths) {
            // Cleaning empties polygons that collapse to fewer than three vertices. They must not
            // be stored, since `thickness` and `path` call back() on each contour.
            if (path.empty()) continue;
            Contour& contour = result.contours_.emplace_back();
            for (const ClipperLib::IntPoint& p : path) contour.push_back({p.X / gridSteps, p.Y / gridSteps});
        }
        return result;
    }

    // `nonZero` matters only for raw contours from outside. Regions already have their holes wound
    // the other way, so the default suits them.
    static Region run(ClipperLib::ClipType operation, const std::vector<Contour>& subject,
                      const std::vector<Contour>& clip, bool nonZero = true) {
        ClipperLib::Clipper clipper;
        clipper.AddPaths(paths(subject), ClipperLib::ptSubject, true);
        clipper.AddPaths(paths(clip), ClipperLib::ptClip, true);
        ClipperLib::Paths result;
        clipper.Execute(operation, result, nonZero ? ClipperLib::pftNonZero : ClipperLib::pftEvenOdd);
        return region(std::move(result));
    }
};

// A union with nothing resolves overlaps and self-intersections and gives the contours their
// consistent winding.
Region::Region(const std::vector<Contour>& contours, bool nonZero)
    : Region(Clipping::run(ClipperLib::ctUnion, contours, {}, nonZero)) {}

Region::Region(const Path& path, bool nonZero) : Region(flatten(path), nonZero) {}

Region Region::operator|(const Region& other) const {
    return Clipping::run(ClipperLib::ctUnion, contours_, other.contours_);
}

Region Region::operator&(const Region& other) const {
    return Clipping::run(ClipperLib::ctIntersection, contours_, other.contours_);
}

Region Region::operator-(const Region& other) const {
    return Clipping::run(ClipperLib::ctDifference, contours_, other.contours_);
}

Region Region::grown(double distance) const {
    // The second argument is how far round corners may stray from a true arc, in grid steps: 0.03
    // * 400 = 12.
    ClipperLib::ClipperOffset offset(2, flatness * gridSteps);
    offset.AddPaths(Clipping::paths(contours_), ClipperLib::jtRound, ClipperLib::etClosedPolygon);
    ClipperLib::Paths result;
    offset.Execute(result, distance * gridSteps);
    ClipperLib::CleanPolygons(result, flatness * gridSteps / 2); // offsetting multiplies the vertices
    return Clipping::region(std::move(result));
}

std::vector<Region> Region::components() const {
    if (contours_.size() == 1) return {*this};
    ClipperLib::Clipper clipper;
    clipper.AddPaths(Clipping::paths(contours_), ClipperLib::ptSubject, true);
    // A flat list of paths wouldn't tell which hole belongs to which outline, but the tree has
    // holes as children of their outlines.
    ClipperLib::PolyTree tree;
    clipper.Execute(ClipperLib::ctUnion, tree, ClipperLib::pftNonZero);
    std::vector<Region> result;
    for (const ClipperLib::PolyNode* node = tree.GetFirst(); node; node = node->GetNext()) {
        // Holes are collected with their parent below. An island inside a hole is an outline again
        // and becomes a component of its own.
        if (node->IsHole()) continue;
        ClipperLib::Paths paths{node->Contour};
        for (const ClipperLib::PolyNode* hole : node->Childs) paths.push_back(hole->Contour);
        result.push_back(Clipping::region(std::move(paths)));
    }
    return result;
}

double Region::thickness() const {
    double twiceArea = 0, perimeter = 0;
    for (const Contour& contour : contours_) {
        // Starting at the last point includes the closing edge. Holes subtract from the signed
        // area but add to the perimeter, so a ring counts as thin. A strip of 100 by 2 gives 400 /
        // 204, or about 1.96.
        Point from = contour.back();
        for (const Point to : contour) {
            twiceArea += from.x * to.y - to.x * from.y;
            perimeter += (to - from).length();
            from = to;
        }
    }
    return perimeter > 0 ? std::abs(twiceArea) / perimeter : 0;
}

Bounds Region::bounds() const {
    Bounds result;
    for (const Contour& contour : contours_)
        for (const Point p : contour) result.add(p);
    return result;
}

Path Region::path(const Matrix& matrix) const {
    Path result;
    for (const Contour& contour : contours_) {
        // Starts at the last point and ends there too, which closes the outline explicitly.
        result.moveTo(matrix.apply(contour.back()));
        for (const Point p : contour) result.lineTo(matrix.apply(p));
    }
    return result;
}

} // namespace art
