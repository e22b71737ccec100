#pragma once
#include "platform/clip/ClipDefinition.h"

namespace platform {

// What a clip file defines. It is read once while it is in use, and for a while after: many copies of one file come
// and go within seconds. For workers; `size` is the file's.
SharedClip clipOfFile(const std::string& path, double& size, std::string& error);

} // namespace platform
