#include "game/scenes/future/foodUpstairs/FoodUpstairs.h"

#include "game/scenes/future/foodUpstairs/OrderPhotos.h"

namespace game::future {

void FoodUpstairs::loaded() {
    FutureScene::loaded();
    setUpFriend(DEE, CHEF_APRON, "timeMachine");
    on("order_pictures", &FoodUpstairs::orderPhotos);
    alertAfter("gotItem_cook_book");
}

Story FoodUpstairs::orderPhotos() {
    const auto photos = open<OrderPhotos>();
    await(photos->removed);
    await(character(DEE).say(photos->complete ? "completed" : "incomplete"));
}

} // namespace game::future
