/*
 * Shows each letter on its own gap for a second, then sends them one after the other to the places
 * from which the player drags them back.
 */
#include "game/scenes/space/nature/ParkSign.h"

namespace game::space {

ParkSign::ParkSign()
    : DragAndDropPopup("scenes/space/nature/parkSign", {.dragName = "l", .dropName = "h", .mistakes = 3}) {
    WRONG = "wrong letter";
    addSpeaker({"tourist", {92, 115}}); // Its balloon needs room above.
}

void ParkSign::build() { letLettersRun(); }

Story ParkSign::letLettersRun() {
    const auto locked = blockInput();
    std::vector<Point> homes;
    for (size_t index = 0; index < dragDropGroup->dragList.size(); ++index) {
        const Thing letter = dragDropGroup->dragList[index];
        // Kept before the letter is moved onto its gap, as that overwrites its place. Letter and
        // gap belong together by index.
        homes.push_back(Place(letter));
        letter.put(Thing(dragDropGroup->dropList[index]));
    }
    await(wait(1));
    for (size_t index = 0; index < homes.size(); ++index)
        await(Thing(dragDropGroup->dragList[index]).move(0.5, {.x = homes[index].x, .y = homes[index].y}));
}

} // namespace game::space
