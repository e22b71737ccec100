#include "game/scenes/map/MapEvents.h"

#include "game/scenes/map/map/Map.h"
#include "game/scenes/map/map/groups/IslandPage.h"

namespace game::map {

MapEvents::MapEvents() {
    scenes = {&classOf<Map>};
    popups = {&classOf<IslandPage>};
}

} // namespace game::map
