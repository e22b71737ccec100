#pragma once
#include "engine/group/Group.h"

namespace engine {

// The group that added an entity.
class OwningGroup : public Component {
public:
    explicit OwningGroup(Group* group = nullptr) : group(group) {}
    Weak<Group> group;
};

} // namespace engine
