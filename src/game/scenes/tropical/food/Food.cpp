/*
 * Until `DELIVERED_PIZZAS` is stored, the bus stop shows frame 0 and "door2" is taken away.
 */
#include "game/scenes/tropical/food/Food.h"

namespace game::tropical {

void Food::loaded() {
    TropicalScene::loaded();
    setupFoodCard("item227", ICE_CREAM1_CARD);
    const bool busIsThere = stored(DELIVERED_PIZZAS);
    clip("busStop").stop(busIsThere ? 1 : 0);
    if (!busIsThere) remove(door("door2"));
}

} // namespace game::tropical
