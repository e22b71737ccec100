#include "game/data/scene/DoorData.h"

#include <algorithm>

namespace game {

bool DoorData::doorLeadsToCommonRoom() const {
    if (!label) return false;
    std::string text = label->text;
    std::ranges::transform(text, text.begin(), [](char c) { return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c; });
    return text.find("COMMON ROOM") != text.npos;
}

std::string DoorData::toString() const {
    return "[DoorData type:" + type + " id:" + id + " label:" + (label ? label->toString() : "null") + "]";
}

} // namespace game
