#include "game/util/SkinUtils.h"

#include <algorithm>

namespace game::SkinUtils {

std::string_view getDefaultPart(std::string_view aspect) {
    if (aspect == MOUTH || aspect == HAIR) return "1";
    if (aspect == SHIRT || aspect == PANTS) return "2";
    if (aspect == EYES) return "eyes";
    return aspect == ITEM2 || std::ranges::find(PARTS, aspect) != PARTS.end() ? "empty" : "";
}

} // namespace game::SkinUtils
