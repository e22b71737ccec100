#pragma once
#include "art-compiler/names.h"
#include "platform/clip/ClipDefinition.h"

#include <string>

namespace art {

// Serialises a clip deterministically. Identical definitions are stored once. Throws for morphs and for the filter
// types that the art compiler never produces.
[[nodiscard]] std::string writeClip(const ClipDefinition&);

} // namespace art
