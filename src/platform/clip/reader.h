#pragma once
#include "platform/clip/ClipDefinition.h"

#include <span>
#include <string>

namespace platform {

// Parses a clip file. For a malformed or hostile file it returns null and sets `error`. Scripts are skipped.
[[nodiscard]] SharedClip readClip(std::span<const uint8_t> file, std::string& error);

} // namespace platform
