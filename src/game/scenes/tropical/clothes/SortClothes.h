#pragma once
#include "game/ui/popup/DragAndDropPopup.h"

namespace game::tropical {

// Fourteen pieces of clothing, and a box for each kind.
class SortClothes : public DragAndDropPopup {
public:
    SortClothes();

private:
    void build() override;
};

} // namespace game::tropical
