#pragma once
#include "engine/ShellApi.h"
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"

namespace game {

// An analytics event that a data file describes. Report it with `shellApi->track(data.event, data)`.
//
//     <tracking> <event>UseBalloon</event> <choice>red</choice> </tracking>
struct TrackingData : Tracked {
    explicit TrackingData(const Xml& element = {}) { parse(element); }
    void parse(const Xml& element); // Fields without a child element keep their values.

    std::string event;
};

} // namespace game
