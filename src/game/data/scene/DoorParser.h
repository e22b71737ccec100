#pragma once
#include "game/data/scene/DoorData.h"
#include "platform/data/Xml.h"

namespace game::DoorParser {

// Parses a scene's "doors.xml" into a table keyed by door id, then by event.
//
//     <doors>
//         <door id="market">
//             <scene>game.scenes.family.market.Market</scene> <x>120</x> <y>560</y> <direction>right</direction>
//             <label><text>Market</text><type>exitRight</type></label>
//         </door>
//         <door id="market" event="market_closed"/>
//     </doors>
Map<Map<Ref<DoorData>>> parse(const Xml& doors);
Ref<DoorData> parseDoor(const Xml& door);

} // namespace game::DoorParser
