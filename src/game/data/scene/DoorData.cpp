/*
 * Tests a door's label for the common room, ignoring case, and describes the door as text; both
 * accept a door without a label.
 */
#include "game/data/scene/DoorData.h"

#include "engine/util/StringUtil.h"

namespace game {

bool DoorData::doorLeadsToCommonRoom() const {
    return label && StringUtil::upperCase(label->text).find("COMMON ROOM") != std::string::npos;
}

std::string DoorData::toString() const {
    return "[DoorData type:" + type + " id:" + id + " label:" + (label ? label->toString() : "null") + "]";
}

} // namespace game
