#pragma once
#include "game/scenes/future/atlantis/PlansPopup.h"

namespace game::future {

// The plans are the floors of one house, and are stacked from the door to the roof.
class OrderPlans : public PlansPopup {
public:
    OrderPlans() : PlansPopup("scenes/future/atlantis/orderPlans", "p", 0.5) {}

private:
    void asked(const std::string& plan) override { asked_ = plan; }
    void placedEntity(Entity& plan, Entity& floor, bool correct) override {
        if (correct) floor.get<Drop>()->enabled = false; // What is let go there later just goes home.
        else WRONG = Thing(&plan).name() == asked_ ? "wrong" : "try again"; // The right plan can lie on a wrong floor.
        PlansPopup::placedEntity(plan, floor, correct);
    }

    std::string asked_;
};

} // namespace game::future
