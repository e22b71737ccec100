/*
 * Matches a word against a layer's condition value.
 */
#include "game/data/scene/CameraLayerData.h"

namespace game {

bool CameraLayerData::conditionNames(std::string_view word) const {
    // Without this check an empty word would be found in any value without a comma.
    if (word.empty()) return false;
    const bool list = conditionValue.find(',') != conditionValue.npos;
    // The added commas force whole items: "b" is not found in "a,bc", but it is found in "bc"
    // alone. Blanks after commas count.
    return list ? ("," + conditionValue + ",").find("," + std::string(word) + ",") != std::string::npos
                : conditionValue.find(word) != conditionValue.npos;
}

} // namespace game
