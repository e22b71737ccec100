/*
 * Finds the object under the pointer by walking the display tree from the front child to the back
 * one, converting the point into each child's coordinates on the way down. The right to stop the
 * pointer is inherited, so one listening or solid container makes everything inside it
 * interactive. Besides the local point, the search keeps the original stage point, which masks
 * with a place in the tree are tested against.
 */
#include "platform/input/HitTester.h"

#include "platform/display/TextField.h"

#include <ranges>

namespace platform {

namespace {
// A matrix without an inverse, such as a scale of zero, leaves p unchanged and makes the object
// impossible to hit.
bool toLocal(const DisplayObject& child, Point& p) { // Transforms from the parent's coordinates.
    if (!child.matrix().invertible()) return false;
    p = child.matrix().inverted().apply(p);
    return true;
}

// Returns whether the object covers a point given in its parent's coordinates.
bool paintedIn(const DisplayObject& object, Point p) { return toLocal(object, p) && object.paintedAt(p); }
} // namespace

DisplayObject* HitTester::find(const Container& stage, Point point) {
    return HitTester(point).search(stage, point, false);
}

DisplayObject* HitTester::search(const Container& in, Point p, bool interactive) const {
    interactive = interactive || in.solid() || in.hasPointerListeners();
    const bool accepts = interactive && in.pointerEnabled();
    const DisplayObject* area = in.hitArea();
    auto* self = const_cast<Container*>(&in);
    // With its children closed to the pointer, the container answers as one piece, and listeners
    // inside it have no say.
    if (!in.pointerChildren()) return accepts && (area ? paintedIn(*area, p) : covers(in, p)) ? self : nullptr;

    for (const auto& child : std::views::reverse(in.children_)) {
        Point local = p;
        // The masks are tested with p, which is still in the parent's coordinates. Converting a
        // copy leaves p intact for the siblings behind.
        if (!visibleAt(*child, p) || !toLocal(*child, local)) continue;
        if (auto* inner = dynamic_cast<const Container*>(child.get())) {
            if (DisplayObject* found = search(*inner, local, interactive)) return found;
        } else if (auto* field = dynamic_cast<const TextField*>(child.get())) {
            const bool listens = interactive || field->editable() || field->hasPointerListeners();
            if (listens && field->pointerEnabled() && field->paintedAt(local)) return child;
        } else if (accepts && !area && child->paintedAt(local)) {
            return self; // Shapes and bitmaps count as their container.
        }
    }
    // The container's own drawing lies behind its children, so it comes last. A null result lets
    // the caller go on to whatever is further back.
    return accepts && (area ? paintedIn(*area, p) : in.drawnAt(p)) ? self : nullptr;
}

// Returns whether anything visible in the container covers the point.
bool HitTester::covers(const Container& in, Point p) const {
    for (const auto& child : in.children_) {
        Point local = p;
        if (!visibleAt(*child, p) || !toLocal(*child, local)) continue;
        auto* inner = dynamic_cast<const Container*>(child.get());
        if (inner ? covers(*inner, local) : child->paintedAt(local)) return true;
    }
    return in.drawnAt(p);
}

bool HitTester::visibleAt(const DisplayObject& child, Point p) const {
    if (!child.visible() || child.isMask()) return false;
    // A mask can have a mask of its own, and the point must lie in every one of the chain. A mask
    // without a parent is placed in the coordinates of the masked object's parent.
    for (const DisplayObject* mask = child.mask(); mask; mask = mask->mask())
        if (mask->parent() ? !mask->hitsShape(stage_) : !paintedIn(*mask, p)) return false;
    return true;
}

} // namespace platform
