#include "game/data/tracking/TrackingData.h"

#include "engine/util/DataUtils.h"

namespace game {

void TrackingData::parse(const Xml& element) {
    const std::pair<const char*, std::string*> texts[] = {
        {"event", &event},       {"choice", &choice},           {"subChoice", &subChoice},
        {"campaign", &campaign}, {"numValLabel", &numValLabel}, {"count", &count}};
    for (const auto& [name, field] : texts)
        if (const Xml child = element.child(name)) *field = DataUtils::getString(child);
    if (const Xml child = element.child("numVal")) numVal = DataUtils::getNumber(child);
}

} // namespace game
