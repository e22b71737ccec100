#pragma once
#include "platform/clip/ClipDefinition.h"

#include <string>

namespace platform {

// Serialises a clip deterministically. Identical definitions are stored once. Throws for morphs and for the filter
// types that the art compiler never produces.
[[nodiscard]] std::string writeClip(const ClipDefinition&);

} // namespace platform
