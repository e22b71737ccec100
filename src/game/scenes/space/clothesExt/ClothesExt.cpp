/*
 * Plays the red trickster's run into the shop once, and sets up the gate reminder.
 */
#include "game/scenes/space/clothesExt/ClothesExt.h"

#include "game/scene/reminding.h"

namespace game::space {

void ClothesExt::loaded() {
    SpaceScene::loaded();
    tricksterRunsInside(RED_TRICKSTER, "door2", TRICKSTER_INSIDE_CLOTHES, "teehee");
    remind(*this, "gate6");
}

} // namespace game::space
