#pragma once
#include "game/data/game/GameData.h"
#include "platform/data/Xml.h"

namespace game::GameParser {

// All but the classes, which whoever starts the game looks up:
//
//     <game>
//         <islands>family, ice, film</islands>
//         <firstScene>game.scenes.start.startScreen.StartScreen</firstScene>
//         <autoLoadFirstScene>true</autoLoadFirstScene>
//         <sceneClass id="map">game.scenes.map.map.Map</sceneClass>
//     </game>
Ref<GameData> parse(const Xml&);

} // namespace game::GameParser
