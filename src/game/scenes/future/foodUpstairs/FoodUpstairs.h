#pragma once
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// The room above the food court, where the waiters nap. Dee wants to put the photos of her best day in order, and is
// then to be saved.
class FoodUpstairs : public FutureScene {
public:
    void loaded() override;

private:
    Story orderPhotos();
};

} // namespace game::future
