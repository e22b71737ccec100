#pragma once
#include "game/ui/popup/DragAndDropPopup.h"

namespace game::space {

// The park's sign, whose letters run away as soon as the player has read it.
class ParkSign : public DragAndDropPopup {
public:
    ParkSign();

private:
    void build() override;
    Story letLettersRun();
};

} // namespace game::space
