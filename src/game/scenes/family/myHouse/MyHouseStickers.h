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
    void asked(const std::string& piece) override;
    void placedEntity(Entity& sticker, Entity& room, bool correct) override;
};

} // namespace game::family
