#pragma once
#include "game/data/island/EventGroupData.h"
#include "game/gameNamespace.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"

namespace game::EventGroupParser {

// Parses an island's "eventGroups.xml". The last group for an event wins, and only a group's first condition is read.
//
//     <group event="has_all"> <and> <event type="has_net"/> <event type="has_bait" not="true"/> </and> </group>
Map<EventGroupData> parse(const Xml&);

} // namespace game::EventGroupParser
