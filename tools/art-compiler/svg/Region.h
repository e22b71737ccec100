#pragma once
#include "art-compiler/names.h"
#include "platform/paint/Art.h"

#include <vector>

namespace art {

// An area of the plane as polygons, with Boolean operations and offsetting. Holes wind against their outer contours.
class Region {
public:
    using Contour = std::vector<Point>;

    Region() = default;
    explicit Region(const std::vector<Contour>& contours, bool nonZero = true);
    Region(const Path& path, bool nonZero); // Flattens the curves.

    [[nodiscard]] Region operator|(const Region& other) const;
    [[nodiscard]] Region operator&(const Region& other) const;
    [[nodiscard]] Region operator-(const Region& other) const;
    // Moves the border outwards, with round corners; a negative distance moves it inwards.
    [[nodiscard]] Region grown(double distance) const;

    bool empty() const { return contours_.empty(); }
    const std::vector<Contour>& contours() const { return contours_; }
    // Returns the connected parts, each with its holes.
    std::vector<Region> components() const;
    // Returns twice the area over the perimeter: the radius of a disc, the width of a long strip.
    double thickness() const;
    Bounds bounds() const;
    Path path(const Matrix& matrix = {}) const;

private:
    struct Clipping;
    std::vector<Contour> contours_;
};

} // namespace art
