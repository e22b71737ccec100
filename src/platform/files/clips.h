#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

// Parses a clip file, or returns the cached definition. A definition stays cached while it is in use and for a while
// after, because many instances of one file come and go within seconds. Thread-safe. Sets `size` to the file's size.
SharedClip clipOfFile(const std::string& path, double& size, std::string& error);

} // namespace platform
