#pragma once
#include "game/gameNamespace.h"
#include "platform/particles/Zone2D.h"
#include "vessa/Component.h"

namespace game {

// A target of a drag-and-drop puzzle. The pieces that it holds are its entity's children.
class Drop : public Component {
public:
    explicit Drop(bool refundable = true) : refundable(refundable) {}

    RectangleZone dropZone{0, 0, 1, 1}; // A piece lands at a random offset within this.
    bool refundable;                    // Whether the player can take pieces back out.
    bool hideContents = false;          // Whether placed pieces disappear.
    bool rejectInvalidIds = true;       // If false, its ValidIds are ignored.
    bool enabled = true;                // A disabled target is ignored altogether.
};

} // namespace game
