#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The pizzeria. The player stands in for Mr Sizzle, and makes the pizza that each of five guests asks for.
class FoodPizza : public TropicalScene {
public:
    void loaded() override;

private:
    void setUpGuests();
    void speak(int guest);
    Story takeOrders();
    Story serve(int guest);
    Story bake(int recipe);
    Story seat(int guest);
    Story leaveKitchen();
    Done returnToKitchen();
    void leave() { door("door1").open(); }

    std::vector<Thing> buttons_, recipes_;
    int orderNumber_ = 0, mistakes_ = 0; // The guests served; the mistakes in this shift.
};

} // namespace game::tropical
