#pragma once
#include "engine/engineNamespace.h"
#include "platform/display/Clip.h"

namespace engine::MovieClipUtils {

inline bool hasLabel(const Clip& clip, std::string_view label) {
    return clip.frameOf(label);
} // Compares with the raw label text, including any commands in it.

} // namespace engine::MovieClipUtils
