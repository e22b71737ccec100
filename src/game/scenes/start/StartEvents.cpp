#include "game/scenes/start/StartEvents.h"

#include "game/scenes/start/startScreen/StartScreen.h"

namespace game::start {

StartEvents::StartEvents() { scenes = {&classOf<StartScreen>}; }

} // namespace game::start
