#pragma once
#include "platform/clip/ClipDefinition.h"

#include <string>

namespace platform {

// The bytes of a clip file: the same definition gives the same bytes. What is equal is stored once. Morphs and
// the rarer filters can't be written and raise an error.
std::string writeClip(const ClipDefinition&);

} // namespace platform
