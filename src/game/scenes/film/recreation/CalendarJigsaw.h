#pragma once
#include "game/ui/popup/DragAndDropPopup.h"

namespace game::film {

// Ann's diary, whose pages lie beside it. A page that is back in its place gets its colors again, and stays there.
class CalendarJigsaw : public DragAndDropPopup {
public:
    CalendarJigsaw();

private:
    void build() override;
    void placedEntity(Entity& page, Entity& place, bool correct) override;
};

} // namespace game::film
