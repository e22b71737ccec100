/*
 * Lays out ten round buttons in two rows of five under a title. Each button carries its own
 * answer, and the first press that counts closes the panel and sends that answer through
 * `clicked`.
 */
#include "game/scenes/start/startScreen/groups/AgeGroup.h"

#include "game/scenes/start/startScreen/groups/panelParts.h"

namespace game::start {

AgeGroup::AgeGroup(Container* container) : SlidingPanel(container, "ageGroup") {}

void AgeGroup::loaded() {
    constexpr std::pair<const char*, int> ages[] = {{"five", 5},      {"six", 6},  {"seven", 7},   {"eight", 8},
                                                    {"nine", 9},      {"ten", 10}, {"eleven", 11}, {"twelve", 12},
                                                    {"thirteen", 13}, {"plus", -1}};
    constexpr size_t columns = 5;
    addTitle("age", "How old are you?");
    for (size_t i = 0; const auto& [key, age] : ages) {
        const size_t column = i % columns;
        const RoundButton button = {
            .id = key, .scale = 1.2, .x = xInRow(column, columns, 160), .phase = static_cast<double>(column) * 0.6};
        // The index moves on only here, after `column` was taken from it: "ten" has i = 5, which
        // gives column 0 and y 155, the start of the second row.
        slideIn(addRoundButton(button, {this, &AgeGroup::choose, age}), i++ < columns ? 0 : 155);
    }
    SlidingPanel::loaded();
}

void AgeGroup::choose(int age) {
    if (acceptAnswer()) clicked.dispatch(age);
}

} // namespace game::start
