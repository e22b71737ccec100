#pragma once
// Vector art: outlines with fills and lines. Immutable once shared, so that clips, painter and hit tests can
// all hold the same one.

#include "platform/base/geometry.h"
#include "platform/paint/Pixels.h"
#include "platform/paint/color.h"

#include <memory>
#include <vector>

namespace platform {

// Straight lines and quadratic curves. Move and Line take one point, Curve two: control, end.
struct Path {
    enum Step : uint8_t { Move, Line, Curve };
    std::vector<Step> steps;
    std::vector<Point> points;

    bool empty() const { return steps.empty(); }
    void moveTo(Point p) { steps.push_back(Move), points.push_back(p); }
    void lineTo(Point p) { steps.push_back(Line), points.push_back(p); }
    void curveTo(Point control, Point p) { steps.push_back(Curve), points.push_back(control), points.push_back(p); }
    void add(const Rectangle&); // an outline of its own
    // A cubic curve, as quadratic ones that stray from it by no more than that.
    void cubicTo(Point control1, Point control2, Point, double tolerance);
};

struct Gradient {
    enum Spread : uint8_t { Pad, Reflect, Repeat };
    struct Stop {
        Color color;
        uint8_t ratio; // 0 to 255
    };
    bool radial = false;
    Spread spread = Pad;
    bool linearLight = false; // mixes through the sRGB curve
    double focus = 0;         // −1 to 1, along the x axis of a radial one
    std::vector<Stop> stops;  // in the order of their definition

    static constexpr double half = 819.2; // spans the square from −half to half, then the fill's matrix
};

struct Fill {
    enum Kind : uint8_t { Solid, Shaded, Picture };
    Kind kind = Solid;
    Color color = 0xFF000000;
    Matrix matrix; // of a gradient or picture: from its own space into the art's
    std::shared_ptr<const Gradient> gradient;
    std::shared_ptr<const Pixels> picture;
    bool repeats = false, smooth = true; // a picture that does not repeat goes on with its edge pixels
};

struct Stroke {
    enum Cap : uint8_t { RoundCap, NoCap, SquareCap };
    enum Join : uint8_t { RoundJoin, BevelJoin, MiterJoin };
    double width = 0; // at least one screen pixel
    Fill fill;
    Cap startCap = RoundCap, endCap = RoundCap;
    Join join = RoundJoin;
    double miterLimit = 3;
    bool closes = true; // outlines that end where they began are joined there
    bool noHorizontalScale = false, noVerticalScale = false;
};

// One fill or one line, in painting order.
struct Figure {
    Path path;
    bool isStroke = false;
    bool nonZero = false; // else even-odd
    Fill fill;
    Stroke stroke;
};

struct Art {
    std::vector<Figure> figures;
    Bounds bounds;         // line widths included
    Bounds fillBounds;     // without line widths
    double fixedWidth = 0; // of the widest line that does not scale with the object

    void measure();                                     // sets all three, from the figures
    bool contains(Point, bool onlyFills = false) const; // in the painted shape; fills of alpha 0 count

private:
    mutable std::shared_ptr<const struct Outlines> outlines_; // made by the first hit test, on the game thread
};
using SharedArt = std::shared_ptr<const Art>;

} // namespace platform
