#pragma once
#include "game/data/game/GameData.h"
#include "platform/data/Xml.h"

namespace game::GameParser {

// Parses "game.xml", except for the scene classes, which the start-up steps resolve:
//
//     <game>
//         <islands>family, ice, film</islands>
//         <developmentIslands>examples</developmentIslands>   (left out of production builds)
//         <firstScene>game.scenes.start.startScreen.StartScreen</firstScene>
//         <sceneClass id="map">game.scenes.map.map.Map</sceneClass>
//     </game>
Ref<GameData> parse(const Xml&);

} // namespace game::GameParser
