#pragma once
#include "game/scenes/map/map/groups/PageItem.h"

namespace game::map {

// One place of a page in which several items take turns. Its selector buttons share this component.
class PageItemSlide : public Component {
public:
    Weak<PageItem> pageItem; // The item that was asked for last.
    std::vector<Weak<Entity>> buttons;
};

} // namespace game::map
