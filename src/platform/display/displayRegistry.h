#pragma once

namespace platform {

// The display classes that data may name: "display.TextField", "display.Shape" with its "graphics", and "text.Format".
void enterDisplayClasses();

} // namespace platform
