#pragma once
#include "platform/clip/tags.h"
#include "platform/paint/pixels.h"

namespace platform {

class ClipLibrary;

std::shared_ptr<const Pixels> readPicture(Tag, Bits, ClipLibrary&);

} // namespace platform
