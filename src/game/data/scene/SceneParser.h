#pragma once
#include "game/data/scene/SceneData.h"
#include "platform/data/Xml.h"

namespace engine {
class ShellApi;
}

namespace game::SceneParser {

// <scene>
//     <cameraLimits> <left>0</left> <top>0</top> <right>2400</right> <bottom>960</bottom> </cameraLimits>
//     <data>npcs.xml, doors.xml</data>
//     <player> <defaultPosition><x>300</x><y>800</y></defaultPosition> </player>
//     <layers>…</layers>
// </scene>
Ref<SceneData> parse(const Xml&, const ShellApi* = nullptr);

} // namespace game::SceneParser
