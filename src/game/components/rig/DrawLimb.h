#pragma once
#include "engine/components/Spatial.h"
#include "game/data/rig/DrawLimbData.h"
#include "platform/display/Shape.h"

#include <optional>

namespace game {

// Draws a part as one curved stroke, from its own joint to a leader joint.
class DrawLimb : public Component {
public:
    DrawLimb(Spatial* leader, const LimbStyle& style) : leader(leader), style(style) {}

    Ref<Spatial> leader;
    LimbStyle style;

    // What the DrawLimbSystem drew last.
    Ref<Shape> outline, stroke;
    Point previousDist;
    LimbStyle previousStyle;
    std::optional<Color> previousColor;
};

} // namespace game
