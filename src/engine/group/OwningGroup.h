#pragma once
#include "engine/group/Group.h"

namespace engine {

// The group that added an entity.
class OwningGroup : public Component {
public:
    explicit OwningGroup(Group* group = nullptr) : group(group) {}
    Weak<Group> group;
};

// Makes sure that the entity's group runs a system. Code that adds a component calls it for the matching system:
//
//     runFor<TweenSystem>(door);
template <class S> void runFor(const Entity* entity) {
    const Ref<OwningGroup> owner = entity->get<OwningGroup>();
    Group* group = owner ? owner->group.get() : nullptr;
    if (group && group->isRegistered()) group->addSystem<S>();
}

} // namespace engine
