#pragma once
#include "platform/paint/Art.h"

#include <vector>

namespace platform {

class Container;

// A builder for vector art. The pen position and line style last until `clear`. All subpaths between `beginFill` and
// `endFill` are filled together with the even-odd rule, so a second one can cut a hole.
//
//     box->drawing().beginFill(0xFFCC00).rectangle(0, 0, 100, 50).endFill();
//
// It also works without a container: `make<Shape>(Drawing().beginFill(0).circle(0, 0, 5).art())`.
class Drawing {
public:
    Drawing() = default;

    // Erases everything, resets the styles and moves the pen to (0, 0).
    Drawing& clear();
    // Sets the stroke of the following segments. A width of 0 gives a hairline of one screen pixel.
    Drawing& lineStyle(double width, Color color = 0, double alpha = 1);
    Drawing& lineStyle(Stroke);
    Drawing& noLine();
    Drawing& moveTo(double x, double y);
    Drawing& lineTo(double x, double y);
    Drawing& curveTo(double controlX, double controlY, double x, double y);
    Drawing& beginFill(Color, double alpha = 1);
    Drawing& beginFill(Fill);
    Drawing& endFill();
    Drawing& rectangle(double x, double y, double width, double height);
    Drawing& circle(double x, double y, double radius);

    bool empty() const { return done_.empty() && fill_.path.empty() && lines_.empty(); }
    const SharedArt& art() const; // Returns the art drawn so far, which is cached until the next change.

private:
    friend class Container;
    explicit Drawing(Container& owner) : owner_(&owner) {}
    template <class Step> void draw(Point to, Step);
    void finish();
    void invalidate();

    Container* owner_ = nullptr; // Is invalidated on each change.
    std::vector<Figure> done_;
    std::vector<Figure> lines_; // Strokes since the fill began, which are drawn over it.
    Figure fill_;
    Stroke stroke_;
    Point pen_;
    bool filling_ = false, stroking_ = false;
    bool lifted_ = true;  // The next segment starts a subpath.
    bool newLine_ = true; // The next segment starts a new stroke.
    mutable SharedArt art_;
};

// A colour stop for `linearGradient` and `radialGradient`.
struct GradientStop {
    Color color; // 0xRRGGBB
    double alpha = 1;
    double ratio = 0; // The position on the ramp, 0 to 255.
};
// These return a gradient fill that spans a box and is rotated by an angle.
Fill linearGradient(const Rectangle& over, const std::vector<GradientStop>&, double degrees = 0);
Fill radialGradient(const Rectangle& over, const std::vector<GradientStop>&, double degrees = 0);

} // namespace platform
