/*
 * Offers two round buttons side by side and sends the chosen one's string through `clicked` while
 * the panel closes.
 */
#include "game/scenes/start/startScreen/groups/GenderGroup.h"

namespace game::start {

GenderGroup::GenderGroup(Container* container) : SlidingPanel(container, "genderGroup", {"male", "female"}) {}

void GenderGroup::loaded() {
    addTitle("maleOrFemale", "Are you a boy or a girl?");
    const auto add = [this](const std::string& gender, double x, double phase) {
        // The same string is the button's id, the key of its label, its icon file and the answer
        // it gives.
        const RoundButton button = {
            .id = gender, .scale = 1.56, .x = x, .phase = phase, .icon = gender, .iconScale = 0.65, .labelY = 32};
        slideIn(addRoundButton(button, {this, &GenderGroup::choose, gender}), 0);
    };
    add("male", -150, 0);
    add("female", 150, 0.6);
    SlidingPanel::loaded();
}

void GenderGroup::choose(const std::string& gender) {
    if (acceptAnswer()) clicked.dispatch(gender);
}

} // namespace game::start
