#include "game/scenes/film/recreation/CalendarJigsaw.h"

namespace game::film {

CalendarJigsaw::CalendarJigsaw()
    : DragAndDropPopup("scenes/film/recreation/calendar_jigsaw", {.dragName = "pd", .dropName = "drop"}) {
    commentPerAnswer = false;
}

void CalendarJigsaw::placedEntity(Entity& page, Entity& place, bool correct) {
    DragAndDropPopup::placedEntity(page, place, correct);
    sound(correct ? "effects/activity_flip.mp3" : "effects/activity_wrong.mp3");
    if (correct) Thing(&place).art()->setColorTransform({});
}

} // namespace game::film
