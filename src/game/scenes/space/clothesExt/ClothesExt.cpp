#include "game/scenes/space/clothesExt/ClothesExt.h"

namespace game::space {

void ClothesExt::loaded() {
    SpaceScene::loaded();
    tricksterRunsInside(RED_TRICKSTER, "door2", "trickster_inside_clothes", "teehee");
}

} // namespace game::space
