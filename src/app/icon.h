#pragma once
#include "platform/paint/Pixels.h"

namespace app {

// Draws the window's icon, a palm on an island. It needs no files.
[[nodiscard]] platform::Pixels drawIcon();

} // namespace app
