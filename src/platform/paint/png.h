#pragma once
#include "platform/paint/Pixels.h"

#include <string>

namespace platform {

// Writes a PNG file. On failure it logs the reason and returns false.
bool writePng(const std::string& path, const Pixels&);

} // namespace platform
