/*
 * Gives the island its scene list, with startScreen as the one entry.
 */
#include "game/scenes/start/StartEvents.h"

namespace game::start {

StartEvents::StartEvents() { scenes = {"startScreen"}; }

} // namespace game::start
