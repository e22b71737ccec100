#pragma once
#include "platform/clip/ClipDefinition.h"

#include <span>
#include <string>

namespace platform {

// Reads a clip file. A damaged or hostile one gives no clip, and the reason in `error`. Scripts are skipped.
SharedClip readClip(std::span<const uint8_t> file, std::string& error);

} // namespace platform
