#pragma once
#include "game/gameNamespace.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Component.h"

#include <optional>

namespace game {

// Turns the pointer's position near the two ends of an area into a scroll velocity, which a grid on the same entity
// applies. The deeper the pointer is in a strip, the faster.
class ScrollBox : public Component {
public:
    ScrollBox(DisplayObject* container, const Rectangle& area, double buffer = 10, int rate = 10,
              bool isHorizontal = true, double offset = 0);

    Ref<DisplayObject> container;
    Rectangle area; // In the container's coordinates. The far strip is placed as if the area began at 0.
    double buffer;  // The depth of each strip.
    int rate;       // The greatest velocity, in units per frame.
    bool isHorizontal;
    double offset; // Moves each strip outward, beyond the area's edge.
    bool reverse = false, disable = false;
    double patience = 0; // How many seconds the pointer must stay in a strip, so that a tap still hits what lies there.

    double velocity = 0; // Negative toward the start.
    double stayed = 0;   // For how many seconds the pointer has been in a strip.
    Rectangle min, max;  // The near and the far strip.

    // Builds the strips again, for a new area or buffer if one is given.
    void createScrollAreas(const std::optional<Rectangle>& newArea = {}, std::optional<double> newBuffer = {});
    double velocityAt(Point pointer) const;
};

} // namespace game
