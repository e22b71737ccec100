#pragma once
#include "game/names.h"
#include "platform/display/container.h"

namespace game::DisplayUtils {

// Puts an object in another's place: its parent, index and name. None when that has no parent.
Ref<DisplayObject> swap(DisplayObject* placed, DisplayObject* replaced);

} // namespace game::DisplayUtils
