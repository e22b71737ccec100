/*
 * Builds DoorData objects from XML. The table parser hands each element to parseDoor and files the
 * result, and parseDoor calls itself for the doors of a connecting scene, so these are read with
 * the same rules and fallbacks.
 */
#include "game/data/scene/DoorParser.h"

#include "engine/util/DataUtils.h"
#include "game/data/game/GameEvent.h"
#include "game/data/scene/labels/LabelParser.h"

namespace game::DoorParser {

using namespace DataUtils;

Map<Map<Ref<DoorData>>> parse(const Xml& doors) {
    Map<Map<Ref<DoorData>>> table;
    for (const Xml& element : doors.children()) {
        const Ref<DoorData> door = parseDoor(element);
        // A later door with the same id and event replaces the earlier one.
        table[door->id][door->event] = door;
    }
    return table;
}

Ref<DoorData> parseDoor(const Xml& element) {
    auto door = make<DoorData>();
    door->id = getString(element.find("id"));
    door->event = useString(element.find("event"), GameEvent::DEFAULT);
    door->triggeredByEvent = getString(element.find("triggeredByEvent"));
    door->destinationScene = getString(element.child("scene"));
    // A missing coordinate stays notGiven rather than 0, which would be a real position.
    door->destinationSceneX = getNumber(element.child("x"));
    door->destinationSceneY = getNumber(element.child("y"));
    door->destinationSceneDirection = getString(element.child("direction"));
    door->openOnHit = getBoolean(element.child("openOnHit"));

    const Xml near = element.child("minDistance");
    // Parsed doors always get a distance, 30 by 100 unless the file sets it, whereas a DoorData
    // made directly starts with notGiven.
    door->minDistanceX = useNumber(near.child("x"), 30);
    door->minDistanceY = useNumber(near.child("y"), 100);

    if (const Xml label = element.child("label")) door->label = LabelParser::parse(label);
    // These doors are keyed by id alone, so of several event variants only the last is kept.
    for (const Xml& other : element.child("connectingSceneDoors").children("door")) {
        const Ref<DoorData> connecting = parseDoor(other);
        door->connectingSceneDoors[connecting->id] = connecting;
    }
    return door;
}

} // namespace game::DoorParser
