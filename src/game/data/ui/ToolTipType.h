#pragma once
#include "game/gameNamespace.h"

// What a tap does there, and how the pointer shows it.
namespace game::ToolTipType {

constexpr const char *ARROW = "arrow", *TARGET = "target", *WAIT = "wait", *CLICK = "click", *EXIT_3D = "exit3D",
                     *EXIT_DOWN = "exitDown", *EXIT_LEFT = "exitLeft", *EXIT_RIGHT = "exitRight", *EXIT_UP = "exitUp",
                     *NAVIGATION_ARROW = "navigationArrow";
constexpr const char* NONE = "none"; // no tooltip at all

} // namespace game::ToolTipType
