#pragma once
#include "game/gameNamespace.h"

// The tooltip types, which are also the cursor types.
namespace game::ToolTipType {

constexpr const char *ARROW = "arrow", *TARGET = "target", *WAIT = "wait", *CLICK = "click", *EXIT_3D = "exit3D",
                     *EXIT_DOWN = "exitDown", *EXIT_LEFT = "exitLeft", *EXIT_RIGHT = "exitRight", *EXIT_UP = "exitUp",
                     *NAVIGATION_ARROW = "navigationArrow";
constexpr const char* NONE = "none"; // Suppresses the tooltip.

} // namespace game::ToolTipType
