#pragma once
#include "game/scene/reminding.h"
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// The street before the food court, a pot as high as a house. Some people have been in the line for fifty years.
class FoodExt : public FutureScene {
public:
    void loaded() override {
        FutureScene::loaded();
        remindOfMuseum(DEE);
        remind(*this, stored(GAVE_FOODS) ? "" : "second"); // Then Dee is heard, who waits upstairs.
    }
};

} // namespace game::future
