#pragma once
#include "game/names.h"
#include "platform/display/clip.h"

namespace game::MovieClipUtils {

inline bool hasLabel(const Clip& clip, std::string_view label) { return clip.frameOf(label); } // as it is written

} // namespace game::MovieClipUtils
