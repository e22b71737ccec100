#include "game/scenes/space/foodExt/FoodExt.h"

#include "game/scene/reminding.h"

namespace game::space {

void FoodExt::loaded() {
    SpaceScene::loaded();
    character("bather").toBack(); // He sits in the soup, behind the rim of the bowl.
    tricksterRunsInside(DARK_GREEN_TRICKSTER, "door3", TRICKSTER_INSIDE_FOOD);
    remind(*this, "gate8");
}

} // namespace game::space
