#pragma once
#include "engine/group/Group.h"
#include "game/components/hit/DoorHit.h"

namespace platform {
class DisplayObject;
}
namespace game {
class AudioGroup;
}

namespace game::DoorCreator {

constexpr double DEFAULT_DELTA_X = 30, DEFAULT_DELTA_Y = 100; // The distance at which the player has reached a door.

// Makes a clip into a door: invisible, but tappable. With a group, the entity is added to it and gets a tooltip.
// Without a `door` component a new one is made.
Ref<Entity> create(DisplayObject* clip, const Ref<DoorData>& data, AudioGroup* audioGroup = nullptr,
                   Group* group = nullptr, Ref<hit::Door> door = nullptr);

// Gives a door the tooltip of its current variant, centred on its art.
void addToolTip(const Ref<Entity>& door);

} // namespace game::DoorCreator
