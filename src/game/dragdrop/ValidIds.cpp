/*
 * Keeps and queries a map from piece ids to their validity. A lookup needs the whole id, so
 * listing "drag1" does not admit "drag10".
 */
#include "game/dragdrop/ValidIds.h"

#include "engine/util/DataUtils.h"

namespace game {

ValidIds::ValidIds(const std::vector<std::string>& validIds) {
    for (const std::string& id : validIds)
        if (DataUtils::validString(id)) setIdValidState(id);
}

bool ValidIds::isValidId(const std::string& id) const {
    if (!DataUtils::validString(id)) return !inverse;
    const auto listed = ids.find(id);
    return listed == ids.end() ? inverse : listed->second != inverse;
}

} // namespace game
