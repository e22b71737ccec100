#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/data/Map.h"

namespace game {

// The look of one tooltip type: an icon in the scene on touch devices, the cursor elsewhere.
struct ToolTipData {
    std::string type;
    std::string asset; // Relative to the asset folder.

    // The remaining fields apply to cursors.
    Point hotSpot;                // The point of the art that lies under the pointer.
    bool transparentOnUp = false; // The cursor is translucent until the button is pressed.
    bool nativeCursor = false;    // The system draws the cursor; otherwise a clip follows the pointer.
    bool dynamic = false;         // The clip controls its own visibility.
};
using ToolTipTable = Map<ToolTipData>; // Keyed by type.

} // namespace game
