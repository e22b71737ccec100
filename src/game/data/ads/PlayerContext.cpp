/*
 * Normalises the gender while building a context, and formats a context as text.
 */
#include "game/data/ads/PlayerContext.h"

#include "game/data/ProxyUtils.h"

#include <fmt/ranges.h>

namespace game {

PlayerContext PlayerContext::of(int age, std::string_view gender, std::string island) {
    // The numeric codes must be replaced first, because convertGenderToServerFormat would turn "0"
    // into "M".
    if (gender == "0") gender = ProxyUtils::GENDER_FEMALE;
    if (gender == "1") gender = ProxyUtils::GENDER_MALE;
    return {age, std::string(ProxyUtils::convertGenderToServerFormat(gender)), std::move(island)};
}

std::string PlayerContext::toString() const {
    return fmt::format("[PlayerContext age: {} gender: {} island: {} types: {} exclude: {}]", age, gender, island,
                       fmt::join(types, ","), fmt::join(exclude, ","));
}

} // namespace game
