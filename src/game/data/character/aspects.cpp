/*
 * Answers which parts are required and which part an aspect falls back to.
 */
#include "game/data/character/aspects.h"

#include <algorithm>

namespace game::SkinUtils {

bool isRequired(std::string_view aspect) { return std::ranges::find(PARTS_REQUIRED, aspect) != PARTS_REQUIRED.end(); }

std::string_view getDefaultPart(std::string_view aspect, std::string_view gender) {
    // No gender counts as not female and gives "1".
    if (aspect == HAIR) return gender == GENDER_FEMALE ? "2" : "1";
    if (aspect == MOUTH) return "1";
    if (aspect == SHIRT || aspect == PANTS) return "2";
    if (aspect == EYES) return "eyes";
    // PARTS lacks item2, so it is named here.
    return aspect == ITEM2 || std::ranges::find(PARTS, aspect) != PARTS.end() ? "empty" : "";
}

} // namespace game::SkinUtils
