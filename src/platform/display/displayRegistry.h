#pragma once

namespace platform {

// Registers the display classes that data files may name: "display.TextField", "display.Shape" with its "graphics", and
// "text.Format".
void registerDisplayClasses();

} // namespace platform
