#pragma once
// Vector art: paths with fills and strokes. It is immutable once shared, so clips, the painter and hit tests can all
// hold the same instance.

#include "platform/base/geometry.h"
#include "platform/paint/Pixels.h"
#include "platform/paint/color.h"

#include <memory>
#include <vector>

namespace platform {

// A path of line segments and quadratic Bézier curves. Move and Line take one point; Curve takes two, the control point
// and the end.
struct Path {
    enum Step : uint8_t { Move, Line, Curve };
    std::vector<Step> steps;
    std::vector<Point> points;

    bool empty() const { return steps.empty(); }
    void moveTo(Point p) { steps.push_back(Move), points.push_back(p); }
    void lineTo(Point p) { steps.push_back(Line), points.push_back(p); }
    void curveTo(Point control, Point p) { steps.push_back(Curve), points.push_back(control), points.push_back(p); }
    void add(const Rectangle& rectangle); // Appends the rectangle as a closed subpath.
    // Appends a cubic Bézier curve, approximated by quadratic ones that deviate by at most `tolerance`.
    void cubicTo(Point control1, Point control2, Point end, double tolerance);
};

// A linear or radial colour ramp.
struct Gradient {
    enum Spread : uint8_t { Pad, Reflect, Repeat };
    struct Stop {
        Color color;
        uint8_t ratio; // The position on the ramp, 0 to 255.
    };
    bool radial = false;
    Spread spread = Pad;
    bool linearLight = false; // Interpolates in linear light instead of sRGB.
    double focus = 0;         // The focal point of a radial gradient on its x axis, −1 to 1.
    std::vector<Stop> stops;  // Stops are kept in the order they were defined, not sorted.

    // A gradient is defined over the square from −half to half, which the fill's matrix then transforms.
    static constexpr double half = 819.2;
};

// How an area is coloured: with a solid colour, a gradient or an image.
struct Fill {
    enum Kind : uint8_t { Solid, Shaded, Picture };
    Kind kind = Solid;
    Color color = 0xFF000000;
    Matrix matrix; // Maps the gradient's or image's space into the art's.
    std::shared_ptr<const Gradient> gradient;
    std::shared_ptr<const Pixels> picture;
    bool repeats = false, smooth = true; // An image that does not repeat is clamped to its edge pixels.
};

// How a line is drawn along a path.
struct Stroke {
    enum Cap : uint8_t { RoundCap, NoCap, SquareCap };
    enum Join : uint8_t { RoundJoin, BevelJoin, MiterJoin };
    double width = 0; // A stroke is never drawn thinner than one screen pixel.
    Fill fill;
    Cap startCap = RoundCap, endCap = RoundCap;
    Join join = RoundJoin;
    double miterLimit = 3;
    bool closes = true; // Subpaths that end where they began get a join there instead of caps.
    bool noHorizontalScale = false, noVerticalScale = false;
};

// One filled or stroked path.
struct Figure {
    Path path;
    bool isStroke = false;
    bool nonZero = false; // Selects the non-zero winding rule instead of even-odd.
    Fill fill;
    Stroke stroke;
};

// A list of figures in painting order, with their bounds.
struct Art {
    std::vector<Figure> figures;
    Bounds bounds;         // The bounds including stroke widths.
    Bounds fillBounds;     // The bounds without stroke widths.
    double fixedWidth = 0; // The width of the widest non-scaling stroke.

    // Computes `bounds`, `fillBounds` and `fixedWidth`. Call it after changing `figures`.
    void measure();
    // Tests whether the point lies inside a figure. Fully transparent fills count.
    [[nodiscard]] bool contains(Point point, bool onlyFills = false) const;

private:
    mutable std::shared_ptr<const struct Outlines> outlines_; // Built lazily on the game thread.
};
using SharedArt = std::shared_ptr<const Art>;

} // namespace platform
