/*
 * Walks the entity tree through the components that link entities, and gives a null Ref where a
 * link or a match is absent. getChildById takes a dotted path apart and leaves the search for each
 * part to findBelow.
 */
#include "engine/util/entityLookup.h"

#include "engine/components/Children.h"
#include "engine/components/Id.h"
#include "engine/components/Parent.h"
#include "engine/group/OwningGroup.h"

namespace engine {

static bool hasId(Entity* entity, std::string_view id) { return entity->has<Id>() && entity->get<Id>()->id == id; }

// Goes depth first from the last child to the first. Of two children with the same id the later
// one wins, and a recursive search finds a match deep below a later child before an earlier direct
// child.
static Ref<Entity> findBelow(Entity* entity, std::string_view id, bool recursive) {
    if (!entity->has<Children>()) return nullptr;
    auto& children = entity->get<Children>()->children;
    for (size_t i = children.size(); i--;) {
        if (hasId(children[i], id)) return children[i];
        if (recursive)
            if (Ref<Entity> found = findBelow(children[i], id, true)) return found;
    }
    return nullptr;
}

Ref<Entity> getChildById(const Ref<Entity>& entity, std::string_view id, bool recursive) {
    size_t dot = id.find('.');
    if (dot == id.npos) return findBelow(entity, id, recursive);
    Ref<Entity> at = entity;
    // The path may start with the entity's own id: on "train", "train.door1" becomes "door1".
    if (hasId(entity, id.substr(0, dot))) id.remove_prefix(dot + 1);
    while ((dot = id.find('.')) != id.npos) {
        if (Ref<Entity> found = findBelow(at, id.substr(0, dot), true)) at = found; // an unknown part is passed over
        id.remove_prefix(dot + 1);
    }
    // A dotted path is searched at all depths, whatever `recursive` says.
    return findBelow(at, id, true);
}

std::string getIdName(const Ref<Entity>& entity) { return entity->has<Id>() ? entity->get<Id>()->id : entity->name(); }

Ref<Entity> getParent(const Ref<Entity>& entity) {
    return entity->has<Parent>() ? Ref<Entity>(entity->get<Parent>()->parent.get()) : nullptr;
}

Ref<Group> getOwningGroup(const Ref<Entity>& entity) {
    return entity->has<OwningGroup>() ? Ref<Group>(entity->get<OwningGroup>()->group.get()) : nullptr;
}

} // namespace engine
