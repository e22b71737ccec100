#pragma once
#include "platform/paint/Pixels.h"

#include <string>

namespace platform {

// Writes a picture file. A failure is traced and gives false.
bool writePng(const std::string& path, const Pixels&);

} // namespace platform
