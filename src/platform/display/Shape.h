/*
 * Declares a display object that only refers to its art, so several can share one piece; `setArt`
 * swaps it and invalidates what was cached from the old one.
 */
#pragma once
#include "platform/display/DisplayObject.h"
#include "platform/paint/Art.h"

namespace platform {

// Displays vector art. It has no children.
class Shape : public DisplayObject {
public:
    explicit Shape(SharedArt = nullptr);
    const SharedArt& art() const { return art_; }
    void setArt(SharedArt);

    void draw(DrawList&, const Matrix&, const ColorTransform&) const override;

protected:
    Bounds measure(bool strokes) const override;
    bool containsLocal(Point) const override;

private:
    SharedArt art_;
};

} // namespace platform
