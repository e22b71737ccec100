#pragma once
#include "game/ui/popup/DragAndDropPopup.h"

namespace game::tropical {

// Fourteen pieces of clothing, and a box for each kind.
class SortClothes : public DragAndDropPopup {
public:
    SortClothes();

private:
    void build() override;
    void placedEntity(Entity& piece, Entity& box, bool correct) override;
};

} // namespace game::tropical
