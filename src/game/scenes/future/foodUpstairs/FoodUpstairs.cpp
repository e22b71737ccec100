/*
 * Opens the photo puzzle on its event and has Dee hand over the cook book if it was solved; the
 * reminder and the alarm depend on that book.
 */
#include "game/scenes/future/foodUpstairs/FoodUpstairs.h"

#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scenes/future/foodUpstairs/OrderPhotos.h"

namespace game::future {

void FoodUpstairs::loaded() {
    FutureScene::loaded();
    setUpFriend(DEE, CHEF_APRON, "timeMachine");
    on("order_pictures", &FoodUpstairs::orderPhotos);
    if (!stored(std::string("gotItem_") + COOK_BOOK)) remind(*this, "basil");
    alertAfter(std::string("gotItem_") + COOK_BOOK);
}

Story FoodUpstairs::orderPhotos() {
    const auto photos = open<OrderPhotos>();
    const Done removed = awaited(photos->removed);
    // Closing the popup early does not complete won, so removed must end the wait too.
    await(any(photos->won, removed));
    if (photos->complete) await(thankWith(*this, COOK_BOOK, character(DEE), "completed", removed));
    else await(character(DEE).say("incomplete"));
}

} // namespace game::future
