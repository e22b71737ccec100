#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"

#include <map>
#include <string>

namespace game {

// The older edition named parts by the frames of its art. A key file gives their ids:
//
//     <parts> <part frame="31">bald</part> </parts>
class PartKeyLibrary {
public:
    void addKeySet(const std::string& partType, const Xml& parts);
    std::string getLabelByIndex(std::string_view partType, int frame) const;              // "" when unknown
    std::string checkForLabel(std::string_view partType, const std::string& value) const; // what is no frame stays

private:
    Map<std::map<int, std::string>> sets_;
};

} // namespace game
