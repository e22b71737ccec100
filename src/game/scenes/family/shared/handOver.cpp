/*
 * Looks up the inventory by its group id and ties a new Done to its removal.
 */
#include "game/scenes/family/shared/handOver.h"

#include "engine/group/Group.h"

namespace game::family {

std::optional<Done> inventoryCloses(const Group& scene) {
    const Ref<Group> inventory = scene.getGroupById("inventory");
    if (!inventory) return {};
    const Done closed;
    closed.finishOn(inventory->removed);
    return closed;
}

} // namespace game::family
