#pragma once
#include "platform/paint/art.h"

namespace platform {

// Vector drawing calls, as on paper: pen and line style last until `clear`. All outlines between beginFill and
// endFill are filled together, so a second one cuts a hole.
class Drawing {
public:
    void clear(); // the pen goes to (0, 0), the style is dropped
    void lineStyle(double width, Color = 0, double alpha = 1); // width 0: one screen pixel
    void noLine();
    void moveTo(double x, double y);
    void lineTo(double x, double y);
    void curveTo(double controlX, double controlY, double x, double y);
    void beginFill(Color, double alpha = 1);
    void beginFill(Fill); // a gradient or a picture
    void endFill();
    void rectangle(double x, double y, double width, double height);
    void circle(double x, double y, double radius);
    void add(const Figure&);

    bool empty() const;
    SharedArt art() const; // what is drawn so far; made anew only after a change

private:
    Art drawn_;
    Figure fill_;
    Stroke stroke_;
    Point pen_;
    bool filling_ = false, lining_ = false;
    mutable SharedArt art_;
};

} // namespace platform
