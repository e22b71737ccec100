/*
 * Finds the object that takes the pointer at a place on the stage. search() goes through the
 * children from front to back, maps the point into the space of each and returns the first that
 * takes it. shows() asks only whether there is visible paint, and seen() leaves out hidden
 * children and those cut away by a mask.
 */
#include "platform/input/Finder.h"

#include "platform/display/TextField.h"

#include <ranges>

namespace platform {

namespace {
bool into(const DisplayObject& child, Point& p) { // from the parent's space
    // An object scaled to 0 in one direction has no inverse and covers no area, so it is not hit.
    if (!child.matrix().invertible()) return false;
    p = child.matrix().inverted().apply(p);
    return true;
}

// Whether it is painted at a place of its parent's space, itself placed there.
bool paintedIn(const DisplayObject& object, Point p) { return into(object, p) && object.paintedAt(p); }
} // namespace

DisplayObject* Finder::find(const Container& stage, Point place) { return Finder(place).search(stage, place, false); }

DisplayObject* Finder::search(const Container& in, Point p, bool stops) const {
    // Passed down, so a container inside a listening one can be found without listeners of its
    // own.
    stops = stops || in.solid() || in.hasPointerListeners();
    const bool taken = stops && in.pointerEnabled();
    const DisplayObject* area = in.hitArea();
    auto* self = const_cast<Container*>(&in);
    // With its children closed to the pointer, the container answers for all visible paint inside,
    // unless a hit area decides.
    if (!in.pointerChildren()) return taken && (area ? paintedIn(*area, p) : shows(in, p)) ? self : nullptr;

    for (const auto& child : std::views::reverse(in.children_)) {
        Point own = p;
        if (!seen(*child, p) || !into(*child, own)) continue;
        if (auto* inner = dynamic_cast<const Container*>(child.get())) {
            if (DisplayObject* found = search(*inner, own, stops)) return found;
        } else if (auto* field = dynamic_cast<const TextField*>(child.get())) {
            const bool listens = stops || field->editable() || field->hasPointerListeners();
            if (listens && field->pointerEnabled() && field->paintedAt(own)) return child;
        } else if (taken && !area && child->paintedAt(own)) {
            return self; // shapes and bitmaps belong to their container
        }
    }
    // A hit area replaces the container's paint, but child containers and text fields have been
    // tried before it.
    return taken && (area ? paintedIn(*area, p) : in.drawnAt(p)) ? self : nullptr;
}

// Any visible paint inside.
bool Finder::shows(const Container& in, Point p) const {
    for (const auto& child : in.children_) {
        Point own = p;
        if (!seen(*child, p) || !into(*child, own)) continue;
        auto* inner = dynamic_cast<const Container*>(child.get());
        if (inner ? shows(*inner, own) : child->paintedAt(own)) return true;
    }
    return in.drawnAt(p);
}

bool Finder::seen(const DisplayObject& child, Point p) const {
    if (!child.visible() || child.isMask()) return false;
    // A mask can itself be masked, and the point must lie in each. A mask with a parent is tested
    // at the stage point, one without as if it stood beside the child.
    for (const DisplayObject* mask = child.mask(); mask; mask = mask->mask())
        if (mask->parent() ? !mask->hitsShape(stage_) : !paintedIn(*mask, p)) return false;
    return true;
}

} // namespace platform
