#pragma once
#include "platform/display/DisplayObject.h"

#include <vector>

namespace platform {

class CustomPaint;

// A translucent rectangle with circular lights cut out of it by the even-odd rule, so that two lights are dark where
// they overlap. It is shaded straight into the target, because it changes while anybody moves and is too large to
// cache. It supports translation and uniform scale, and is never a pointer target.
class Darkness : public DisplayObject {
public:
    struct Hole {
        Point center;
        double radius;
        bool gradient = false;               // Whether the hole is filled with a radial gradient.
        Color centerColor = 0, rimColor = 0; // The gradient's ends, with alpha.
        bool operator==(const Hole&) const = default;
    };

    Darkness(Point size, Color color) : size_(size), color_(color) {}

    // Sets the colour, with alpha, and the holes. It costs nothing if neither has changed. A hole without a finite
    // position and size is ignored.
    void set(Color color, std::vector<Hole> holes);

    void draw(DrawList& list, const Matrix& toTarget, const ColorTransform& color) const override;

protected:
    Bounds measure(bool) const override { return {0, 0, size_.x, size_.y}; }
    bool containsLocal(Point) const override { return false; }

private:
    Point size_;
    Color color_;
    std::vector<Hole> holes_;

    // What was drawn last, which is drawn again until something changes.
    mutable std::shared_ptr<const CustomPaint> paint_;
    mutable Matrix paintedTo_;
    mutable ColorTransform paintedIn_;
};

} // namespace platform
