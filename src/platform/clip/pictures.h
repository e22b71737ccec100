#pragma once
#include "platform/clip/Tags.h"
#include "platform/paint/Pixels.h"

namespace platform {

class ClipLibrary;

std::shared_ptr<const Pixels> readPicture(Tag, Bits, ClipLibrary&);

} // namespace platform
