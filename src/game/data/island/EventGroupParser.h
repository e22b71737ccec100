#pragma once
#include "game/data/island/EventGroupData.h"
#include "game/names.h"
#include "platform/data/map.h"
#include "platform/data/xml.h"

namespace game::EventGroupParser {

// An island's "eventGroups.xml". Of two groups for one event the later counts, and of a group the first condition.
//
//     <group event="has_all"> <and> <event type="has_net"/> <event type="has_bait" not="true"/> </and> </group>
Map<EventGroupData> parse(const Xml&);

} // namespace game::EventGroupParser
