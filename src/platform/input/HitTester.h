#pragma once
#include "platform/display/Container.h"

namespace platform {

// Pointer hit testing. Visible shapes are tested from front to back and clipped by their masks. Fully transparent
// shapes count, because doors are invisible. A shape is hit only if its object or an ancestor has a pointer listener,
// or if it is inside a solid container; all other art lets the pointer through.
class HitTester {
public:
    // Returns the innermost object hit at a point in stage coordinates, or null.
    static DisplayObject* find(const Container& stage, Point);

private:
    Point stage_; // The point being tested, in stage coordinates.
    explicit HitTester(Point stage) : stage_(stage) {}
    DisplayObject* search(const Container&, Point local, bool interactive) const;
    bool covers(const Container&, Point local) const;
    bool visibleAt(const DisplayObject& child, Point parent) const;
};

} // namespace platform
