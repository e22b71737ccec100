#pragma once
#include "platform/display/Container.h"

namespace platform {

// The one rule for who takes the pointer. Visible paint is searched from front to back, masks cut, and full
// transparency still counts: doors are invisible shapes. Paint stops the pointer only where the object or one of its
// parents listens, or inside a solid container; all other art lets it through.
class Finder {
public:
    // The innermost object at a place of the stage, or none.
    static DisplayObject* find(const Container& stage, Point);

private:
    Point stage_; // the place that is looked at
    explicit Finder(Point stage) : stage_(stage) {}
    DisplayObject* search(const Container&, Point own, bool stops) const;
    bool shows(const Container&, Point own) const;
    bool seen(const DisplayObject& child, Point parent) const;
};

} // namespace platform
