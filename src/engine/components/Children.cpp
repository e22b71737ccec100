/*
 * Looks up and removes entries in an entity's list of children.
 */
#include "engine/components/Children.h"

#include "engine/components/Id.h"

#include <algorithm>

namespace engine {

Ref<Entity> Children::getChildByName(std::string_view id) const {
    // Children without an Id are skipped.
    for (auto& child : children)
        if (child->has<Id>() && child->get<Id>()->id == id) return child;
    return nullptr;
}

void Children::remove(const Entity* child) {
    auto found = std::find(children.rbegin(), children.rend(), child);
    // base() points one past the element found, so the iterator is advanced once first. Removing A
    // from {A, B, A} leaves {A, B}.
    if (found != children.rend()) children.erase(std::next(found).base());
}

} // namespace engine
