#pragma once
#include "engine/engineNamespace.h"
#include "vessa/Entity.h"

#include <string_view>
#include <vector>

namespace engine {

class Children : public Component {
public:
    explicit Children(Entity* first = nullptr) {
        if (first) children.push_back(first);
    }
    Ref<Entity> getChildByName(std::string_view id) const; // Returns the first child with that Id, or null.
    void remove(const Entity* child);                      // Removes the last occurrence of the child.

    std::vector<Ref<Entity>> children;
};

} // namespace engine
