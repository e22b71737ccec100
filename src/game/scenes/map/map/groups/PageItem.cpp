/*
 * Places an item where its data says and forms its folder prefix before starting `load`, so that a
 * subclass finds both in place.
 */
#include "game/scenes/map/map/groups/PageItem.h"

namespace game::map {

void describe(ClassOf<PageItem>& c) {
    c.named("game.scenes.map.map.groups.PageItem").kind(Kind::PageItem);
    c.field("id", &PageItem::id).field("x", &PageItem::x).field("y", &PageItem::y);
}

void PageItem::init(Container* parent) {
    DisplayGroup::init(parent);
    groupContainer->setPosition({x, y});
    groupPrefix = islandFolder + pageFolder;
    load();
}

} // namespace game::map
