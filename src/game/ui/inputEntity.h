#pragma once
#include "game/data/ui/ToolTipData.h"
#include "vessa/Entity.h"

namespace platform {
class Container;
}
namespace engine {
class Group;
}

namespace game::SceneUtil {

// Creates the scene's pointer entity, which listens for presses on `inputSource`. With the table of cursor types it
// also gets a cursor, or on touch devices the navigation arrow.
Ref<Entity> createInputEntity(Container* inputSource, Group* group = nullptr, Container* container = nullptr,
                              const ToolTipTable* cursorData = nullptr);

} // namespace game::SceneUtil
