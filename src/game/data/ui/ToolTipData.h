#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/data/Map.h"

namespace game {

// How one type of tooltip looks: as an icon in the scene on touch devices, elsewhere as the pointer.
struct ToolTipData {
    std::string type;
    std::string asset; // its art, in the asset folder

    // Of the pointer.
    Point hotSpot;                // of the art, under the pointer
    bool transparentOnUp = false; // until it is pressed
    bool nativeCursor = false;    // drawn by the system; else a clip follows the pointer
    bool dynamic = false;         // a clip that shows itself when it is wanted
};
using ToolTipTable = Map<ToolTipData>; // by type

} // namespace game
