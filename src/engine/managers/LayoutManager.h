#pragma once
#include "engine/Manager.h"
#include "platform/base/geometry.h"
#include "platform/display/DisplayObject.h"

namespace engine {

// Places what was drawn for the design's size in the viewport, which may be larger.
class LayoutManager : public Manager {
public:
    enum Axis { BOTH, X, Y };
    void centerUI(DisplayObject*, Axis = BOTH) const;
    void applyOffsetToUI(DisplayObject*) const; // what lies beyond the middle moves out with the edge
    void pinToEdge(DisplayObject*, std::string_view edge, Point margins = {}) const;
    void fitUI(Container*) const; // its child "content" stays in the middle, its child "bg" fills the viewport
};

} // namespace engine
