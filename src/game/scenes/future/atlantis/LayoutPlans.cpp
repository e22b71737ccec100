/*
 * Makes every place on the map invisible and shows it once the right model is put there. The place
 * then stands for the model, whose own picture hideContents is set to hide.
 */
#include "game/scenes/future/atlantis/LayoutPlans.h"

namespace game::future {

LayoutPlans::LayoutPlans() : PlansPopup("scenes/future/atlantis/layoutPlans", "m", 0.8) {
    questions = "q2";
    WRONG = "wrong";
}

void LayoutPlans::build() {
    for (const Ref<Entity>& place : dragDropGroup->dropList) {
        Thing(place).setAlpha(0);
        place->get<Drop>()->hideContents = true;
    }
    PlansPopup::build();
}

void LayoutPlans::placedEntity(Entity& model, Entity& place, bool correct) {
    if (correct) Thing(&place).setAlpha(1);
    PlansPopup::placedEntity(model, place, correct);
}

} // namespace game::future
