#include "game/util/EntityUtils.h"

#include "engine/components/Id.h"
#include "game/components/entity/Children.h"

namespace game::EntityUtils {

static bool isCalled(Entity* entity, std::string_view id) { return entity->has<Id>() && entity->get<Id>()->id == id; }

static Ref<Entity> below(Entity* entity, std::string_view id, bool recursive) {
    if (!entity->has<Children>()) return nullptr;
    auto& children = entity->get<Children>()->children;
    for (size_t i = children.size(); i--;) {
        if (isCalled(children[i], id)) return children[i];
        if (recursive)
            if (Ref<Entity> found = below(children[i], id, true)) return found;
    }
    return nullptr;
}

Ref<Entity> getChildById(Entity* entity, std::string_view id, bool recursive) {
    size_t dot = id.find('.');
    if (dot == id.npos) return below(entity, id, recursive);
    Ref<Entity> at = entity;
    if (isCalled(entity, id.substr(0, dot))) id.remove_prefix(dot + 1);
    while ((dot = id.find('.')) != id.npos) {
        if (Ref<Entity> found = below(at, id.substr(0, dot), true)) at = found; // an unknown part is passed over
        id.remove_prefix(dot + 1);
    }
    return below(at, id, true);
}

} // namespace game::EntityUtils
