#pragma once
#include "engine/Manager.h"
#include "platform/base/geometry.h"
#include "platform/display/DisplayObject.h"

namespace engine {

// Positions art that was designed for 960 x 640 in a viewport that may be larger.
class LayoutManager : public Manager {
public:
    enum Axis { BOTH, X, Y };
    void centerUI(DisplayObject*, Axis = BOTH) const;
    // Keeps objects right of or below the centre at their distance from that edge.
    void applyOffsetToUI(DisplayObject*) const;
    void pinToEdge(DisplayObject*, std::string_view edge, Point margins = {}) const;
    void fitUI(Container*) const; // Centres the child "content" and stretches the child "bg" over the viewport.
};

} // namespace engine
