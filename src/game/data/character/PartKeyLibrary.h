#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"

#include <map>
#include <string>

namespace game {

// Maps the frame numbers by which the legacy game named parts to part ids, as read from a key file:
//
//     <parts> <part frame="31">bald</part> </parts>
class PartKeyLibrary {
public:
    void addKeySet(const std::string& partType, const Xml& parts);
    // Returns "" if the frame is unknown.
    std::string getLabelByIndex(std::string_view partType, int frame) const;
    // Returns the id for a known frame number, and any other value unchanged.
    std::string checkForLabel(std::string_view partType, const std::string& value) const;

private:
    Map<std::map<int, std::string>> sets_;
};

} // namespace game
