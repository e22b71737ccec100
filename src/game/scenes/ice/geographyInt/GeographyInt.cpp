/*
 * Opens the map when "open_map_popup" comes, waits until the popup has been removed, and only then
 * picks the reply by whether the map was completed.
 */
#include "game/scenes/ice/geographyInt/GeographyInt.h"

#include "game/scene/tapping.h"
#include "game/scenes/ice/geographyInt/LabelMap.h"

namespace game::ice {

void GeographyInt::loaded() {
    IceScene::loaded();
    speakFromAfar(character("reader")); // She sits on top of a shelf.
    on("open_map_popup", &GeographyInt::labelMap);
}

Story GeographyInt::labelMap() {
    const auto map = open<LabelMap>();
    await(map->removed);
    character("npc").say(map->complete ? "well done" : "sorry");
}

} // namespace game::ice
