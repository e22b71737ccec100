#pragma once
#include "platform/paint/Pixels.h"

#include <memory>
#include <span>
#include <string>

namespace platform {

// Decodes a png, jpg or gif (its first frame), known by its first bytes. What is damaged, or has more than `most`
// pixels, gives none, and the reason in `error`.
std::shared_ptr<Pixels> decodePicture(std::span<const uint8_t> file, std::string& error, int64_t most = Pixels::most);

} // namespace platform
