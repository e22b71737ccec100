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
    Ref<Entity> getChildByName(std::string_view id) const; // the first in order whose Id it is
    void remove(const Entity*);                            // the last place where it stands

    std::vector<Ref<Entity>> children;
};

} // namespace engine
