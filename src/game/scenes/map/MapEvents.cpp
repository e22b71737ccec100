/*
 * Names "map" as the scene that belongs to these events.
 */
#include "game/scenes/map/MapEvents.h"

namespace game::map {

MapEvents::MapEvents() { scenes = {"map"}; }

} // namespace game::map
