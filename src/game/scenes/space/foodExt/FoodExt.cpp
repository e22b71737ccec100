#include "game/scenes/space/foodExt/FoodExt.h"

namespace game::space {

void FoodExt::loaded() {
    SpaceScene::loaded();
    character("bather").toBack(); // He sits in the soup, behind the rim of the bowl.
    if (stored(TRICKSTER_INSIDE_FOOD)) remove(character(DARK_GREEN_TRICKSTER));
    else hideTrickster();
}

Story FoodExt::hideTrickster() {
    setUpTrickster(DARK_GREEN_TRICKSTER);
    await(tricksterMockPlayer());
    const Doorway kitchen = door("door3");
    await(trickster.walkTo({kitchen.x(), trickster.y()}));
    remove(trickster);
    store(TRICKSTER_INSIDE_FOOD);
}

} // namespace game::space
