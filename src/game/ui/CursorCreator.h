#pragma once
// Gives a scene's input entity its look: a cursor with a label for a mouse, the navigation arrow for a finger.

#include "game/data/ui/ToolTipData.h"
#include "vessa/Entity.h"

namespace engine {
class Group;
}

namespace game::CursorCreator {

// The entity's Display must have a container, which also receives the label.
void addMouseCursor(const Ref<Entity>& input, Group* group, const ToolTipTable& types);
void addMobileNavCursor(const Ref<Entity>& input, Group* group);

} // namespace game::CursorCreator
