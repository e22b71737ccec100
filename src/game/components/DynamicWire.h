#pragma once
#include "game/gameNamespace.h"
#include "platform/display/Container.h"
#include "vessa/Component.h"

namespace game {

// Draws a slack wire from its entity to the target of the entity's TargetSpatial. Both must be in the coordinates of
// the entity's container.
class DynamicWire : public Component {
public:
    explicit DynamicWire(double wireLength = 0, Color wireColor = 0xFFFFFF, Color outlineColor = 0,
                         double wireThickness = 10, double outlineWidth = 2, double droop = 0)
        : wireLength(wireLength),
          droop(droop),
          wireColor(wireColor),
          outlineColor(outlineColor),
          wireThickness(wireThickness),
          outlineThickness(wireThickness + 2 * outlineWidth) {}

    double wireLength; // The wire sags by as much as this exceeds the distance between its ends.
    double droop;      // Extra sag at any distance.
    Color wireColor, outlineColor;
    double wireThickness, outlineThickness;
    bool active = true; // If false, the wire stays as it was last drawn.

    Point startPoint, endPoint; // The ends as they were last drawn.
    const Ref<Container> wireSprite = make<Container>();
};

} // namespace game
