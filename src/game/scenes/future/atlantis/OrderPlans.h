#pragma once
#include "game/scenes/future/atlantis/PlansPopup.h"

namespace game::future {

// The plans are the floors of one house, and are stacked from the door to the roof.
class OrderPlans : public PlansPopup {
public:
    OrderPlans() : PlansPopup("scenes/future/atlantis/orderPlans", "p", 0.5) {}

private:
    void placedEntity(Entity& plan, Entity& floor, bool correct) override {
        if (correct) floor.get<Drop>()->enabled = false; // What is let go there later just goes home.
        PlansPopup::placedEntity(plan, floor, correct);
    }
};

} // namespace game::future
