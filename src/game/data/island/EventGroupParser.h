#pragma once
#include "game/data/island/EventGroupData.h"
#include "game/gameNamespace.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"

namespace game::EventGroupParser {

// An island's "eventGroups.xml". Of two groups for one event the later counts, and of a group the first condition.
//
//     <group event="has_all"> <and> <event type="has_net"/> <event type="has_bait" not="true"/> </and> </group>
Map<EventGroupData> parse(const Xml&);

} // namespace game::EventGroupParser
