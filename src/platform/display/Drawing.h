#pragma once
#include "platform/paint/Art.h"

#include <vector>

namespace platform {

class Container;

// Vector drawing calls, as on paper: pen and line style last until `clear`. All outlines between beginFill and
// endFill are filled together, so a second one cuts a hole.
//
//     box->drawing().beginFill(0xFFCC00).rectangle(0, 0, 100, 50).endFill();
//
// On its own it makes art: make<Shape>(Drawing().beginFill(0).circle(0, 0, 5).art()).
class Drawing {
public:
    Drawing() = default;

    Drawing& clear();                                              // the pen goes to (0, 0), the style is dropped
    Drawing& lineStyle(double width, Color = 0, double alpha = 1); // width 0: one screen pixel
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
    const SharedArt& art() const; // what is drawn so far; made anew only after a change

private:
    friend class Container;
    explicit Drawing(Container& owner) : owner_(&owner) {}
    template <class Step> void draw(Point to, Step);
    void finish();
    void touched();

    Container* owner_ = nullptr; // hears of changes
    std::vector<Figure> done_;
    std::vector<Figure> lines_; // since the fill began: they lie over it
    Figure fill_;
    Stroke stroke_;
    Point pen_;
    bool filling_ = false, lining_ = false;
    bool lifted_ = true;  // the next step begins an outline
    bool newLine_ = true; // the line style has changed
    mutable SharedArt art_;
};

// A gradient over a box, turned by degrees.
struct GradientStop {
    Color color; // 0xRRGGBB
    double alpha = 1;
    double ratio = 0; // 0 to 255
};
Fill linearGradient(const Rectangle& over, const std::vector<GradientStop>&, double degrees = 0);
Fill radialGradient(const Rectangle& over, const std::vector<GradientStop>&, double degrees = 0);

} // namespace platform
