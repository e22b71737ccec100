#pragma once
#include "game/ui/popup/DragAndDropPopup.h"

namespace game::ice {

// The map of the island. The player puts each name where it belongs, in the order in which he is asked for them.
class LabelMap : public DragAndDropPopup {
public:
    LabelMap();

private:
    void build() override { askInOrder(); }
};

} // namespace game::ice
