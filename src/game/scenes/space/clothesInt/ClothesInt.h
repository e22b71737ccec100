#pragma once
#include "game/dragdrop/DragDropGroup.h"
#include "game/scenes/space/SpaceScene.h"
#include "game/scenes/space/clothesInt/AlienClothesData.h"

namespace game::space {

// The clothes shop. The player mends Lucy's washing machine and dresses Leonard's five stars, for which he gets a space
// suit. Then the red trickster comes out of hiding.
class ClothesInt : public SpaceScene {
public:
    void loaded() override;

private:
    // --- Lucy's washing machine
    void setUpMachine();
    void runMachine();
    Story sendToLucy();
    Story fixMachine();
    Story use(Thing part);

    // --- Leonard's stars
    void setUpStars();
    void setUpBoard();
    void openBoard(bool open = true);
    Story dressStars();
    void placed(Entity& piece, Entity& target, bool intoDrop);
    void putOn(Entity& target, bool on = true);
    Story undressStars(); // Completes when all pieces are back on the rail.

    std::vector<Ref<AlienClothesData>> stars_;
    Ref<DragDropGroup> puzzle_;
    Done dressed_, givenUp_;
    int mistakes_ = 0;
};

} // namespace game::space
