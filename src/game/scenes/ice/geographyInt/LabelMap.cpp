/*
 * Sets up the popup with a mistakes setting of 3, one speaker, and no comment on each answer.
 */
#include "game/scenes/ice/geographyInt/LabelMap.h"

namespace game::ice {

LabelMap::LabelMap() : DragAndDropPopup("scenes/ice/geographyInt/labelMap", {.mistakes = 3}) {
    commentPerAnswer = false;
    addSpeaker({"npc", {100, 50}});
}

} // namespace game::ice
