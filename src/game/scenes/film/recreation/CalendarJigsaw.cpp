/*
 * Pages and places are matched by the ending of their names, and each page that is sorted in is
 * stored as an event, from which build() restores the diary on the next visit.
 */
#include "game/scenes/film/recreation/CalendarJigsaw.h"

#include "game/components/motion/Draggable.h"
#include "game/util/EntityUtils.h"
#include "game/util/ToolTipCreator.h"

namespace game::film {

namespace {
constexpr std::string_view pagePrefix = "pd", placePrefix = "drop";

// The page "pd3" gives "3", which leads to the place "drop3" and the event "sorted_3".
std::string dayOf(Entity& page) { return EntityUtils::getIdName(&page).substr(pagePrefix.size()); }
std::string sorted(Entity& page) { return "sorted_" + dayOf(page); }
} // namespace

CalendarJigsaw::CalendarJigsaw()
    : DragAndDropPopup("scenes/film/recreation/calendar_jigsaw",
                       {.dragName = std::string(pagePrefix), .dropName = std::string(placePrefix)}) {
    commentPerAnswer = false;
}

void CalendarJigsaw::build() {
    for (const Ref<Entity>& page : dragDropGroup->dragList) {
        if (!stored(sorted(*page))) continue;
        // A restored page can no longer be dragged, so its tooltip goes too.
        page->remove<Draggable>();
        ToolTipCreator::removeFromEntity(page);
        dragDropGroup->setDragToDrop(page, thing(std::string(placePrefix) + dayOf(*page)));
    }
}

void CalendarJigsaw::placedEntity(Entity& page, Entity& place, bool correct) {
    // The color returns before the early exit below, so pages from earlier visits get it as well.
    if (correct) Thing(&place).art()->setColorTransform({});
    if (stored(sorted(page))) return; // It was placed on an earlier visit.
    DragAndDropPopup::placedEntity(page, place, correct);
    sound(correct ? "effects/activity_flip.mp3" : "effects/activity_wrong.mp3");
    // The base class has to place the page first, since the check asks whether all places are now
    // filled.
    if (correct && !dragDropGroup->allDropsSatisfied()) store(sorted(page)); // The last one completes the diary.
}

} // namespace game::film
