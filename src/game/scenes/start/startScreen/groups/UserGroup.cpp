/*
 * Builds a row of one or two round buttons once the panel has loaded and reports the choice
 * through the `clicked` signal. Each button carries its answer as a bool to choose(), which passes
 * it on only if acceptAnswer() agrees.
 */
#include "game/scenes/start/startScreen/groups/UserGroup.h"

#include "engine/ShellApi.h"
#include "game/scenes/start/startScreen/groups/panelParts.h"

namespace game::start {

UserGroup::UserGroup(Container* container) : SlidingPanel(container, "userGroup", {"change", "returning"}) {}

void UserGroup::loaded() {
    // Without an open, finished profile only the button for new players appears, at x 0. With one
    // or more, the two buttons stand at -150 and 150.
    const size_t count = completeProfiles(*shellApi).empty() ? 1 : 2;
    for (size_t i = 0; i < count; ++i) {
        const bool isNew = i == 0;
        const std::string key = isNew ? "change" : "returning";
        const RoundButton button = {.id = key,
                                    .green = !isNew,
                                    .scale = 1.56,
                                    .x = xInRow(i, count, 300),
                                    .phase = isNew ? 0 : 0.6,
                                    .icon = key,
                                    .labelY = isNew ? 22.0 : 13.0};
        slideIn(addRoundButton(button, {this, &UserGroup::choose, isNew}), 50);
    }
    SlidingPanel::loaded();
}

void UserGroup::choose(bool isNew) {
    if (acceptAnswer()) clicked.dispatch(isNew);
}

} // namespace game::start
