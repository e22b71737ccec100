#pragma once
#include "game/items/SceneItemData.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

namespace engine {
class Group;
}
namespace platform {
class DisplayObject;
}

namespace game {

// Names the collection to which a scene item belongs.
class Collection : public Component {
public:
    explicit Collection(std::string id) : id(std::move(id)) {}
    std::string id;
};

namespace SceneItemCreator {

// Makes an item of art that lies in the scene's hit layer already. With `bitmap` it is shown as a picture.
Ref<Entity> create(DisplayObject& art, const SceneItemData&, Group& group, bool bitmap = false);

// Turns an entity that has its display into an item. A tap walks the player to within `reach` of it.
void make(const Ref<Entity>&, std::optional<Point> reach = {}, bool clickable = true);

} // namespace SceneItemCreator
} // namespace game
