#pragma once
#include "game/components/rig/Rig.h"

namespace engine {
class Group;
}

namespace game::RigCreator {

// Creates the joints and parts as children of the character, and adds the Rig to it. The character must display a
// container, into which the parts are stacked in the order of the data.
Ref<Rig> create(Group& group, const Ref<Entity>& character, RigData data);

} // namespace game::RigCreator
