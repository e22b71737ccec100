/*
 * Translates numeric part names into ids, with one table per part type. checkForLabel() lets
 * whatever it cannot translate pass through, so it can be given ids and frame numbers alike.
 */
#include "game/data/character/PartKeyLibrary.h"

#include "engine/util/DataUtils.h"
#include "engine/util/StringUtil.h"
#include "platform/base/trace.h"

namespace game {

void PartKeyLibrary::addKeySet(const std::string& partType, const Xml& parts) {
    // Starts from an empty table, so a second key set for a type replaces the first.
    auto& labels = sets_[partType] = {};
    for (const Xml& part : parts.children())
        labels[toInt(DataUtils::getNumber(part.find("frame")))] = DataUtils::getString(part);
}

std::string PartKeyLibrary::getLabelByIndex(std::string_view partType, int frame) const {
    const auto* labels = sets_.find(partType);
    if (!labels)
        trace("Error :: PartKeyLibrary :: getLabel :: Key Dictionary for part type {} does not exist.", partType);
    // Without a table this iterator belongs to no map and must not be compared, so the next line
    // tests labels first.
    const auto found = labels ? labels->find(frame) : std::map<int, std::string>::const_iterator();
    return labels && found != labels->end() ? found->second : "";
}

std::string PartKeyLibrary::checkForLabel(std::string_view partType, const std::string& value) const {
    const double frame = toNumber(value);
    if (std::isnan(frame)) return value;
    const std::string label = getLabelByIndex(partType, toInt(frame));
    // With "bald" at frame 31, "31" becomes "bald". Labels come back in lower case.
    return DataUtils::validString(label) ? StringUtil::lowerCase(label) : value;
}

} // namespace game
