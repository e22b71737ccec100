#pragma once
#include "game/scene/ScriptedGroup.h"

namespace game::film {

// One of the weather machine's buttons lies in the scene while the player looks for them. Finding it stores the event:
//
//     weatherButton(*this, "rain_button", "rainy_button_found");
Story weatherButton(ScriptedGroup& scene, std::string item, std::string found);

} // namespace game::film
