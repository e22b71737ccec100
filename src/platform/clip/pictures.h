#pragma once
#include "platform/clip/Tags.h"
#include "platform/paint/Pixels.h"

namespace platform {

class ClipLibrary;

// Decodes a lossless or JPEG bitmap tag into premultiplied pixels.
[[nodiscard]] std::shared_ptr<const Pixels> readPicture(Tag kind, BitReader body, ClipLibrary& library);

} // namespace platform
