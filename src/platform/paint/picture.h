#pragma once
#include "platform/paint/Pixels.h"

#include <memory>
#include <span>
#include <string>

namespace platform {

// Decodes a PNG, a JPEG or the first frame of a GIF, detected by its signature. If the file is corrupt or has more than
// `maxPixels` pixels, returns null and sets `error`.
[[nodiscard]] std::shared_ptr<Pixels> decodePicture(std::span<const uint8_t> file, std::string& error,
                                                    int64_t maxPixels = Pixels::maxArea);

} // namespace platform
