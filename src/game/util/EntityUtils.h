#pragma once
#include "game/names.h"
#include "vessa/Entity.h"

#include <string_view>

namespace game::EntityUtils {

// A child by its Id, the newest first and with all below it; "arm.hand" is a path.
Ref<Entity> getChildById(Entity*, std::string_view id, bool recursive = true);

} // namespace game::EntityUtils
