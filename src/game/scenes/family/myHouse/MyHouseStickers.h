#pragma once
#include "game/ui/popup/DragAndDropPopup.h"

namespace game::family {

// Rita names ten stickers, one at a time, and the room into which each goes. The fourth mistake on one sticker ends
// the game.
class MyHouseStickers : public DragAndDropPopup {
public:
    MyHouseStickers();

private:
    void build() override;
    void placedEntity(Entity& sticker, Entity& room, bool correct) override;
    void acceptSticker();
    Story ask(Done comment);
    void askAgain();

    int question_ = 0, mistakes_ = 0;
    int turns_ = 0; // Counts the placements, so that a question that has been overtaken is not asked.
};

} // namespace game::family
