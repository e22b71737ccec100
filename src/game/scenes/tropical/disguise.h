/*
 * Puts one costume together from a facial, an overshirt and overpants.
 */
#pragma once
#include "game/util/costumes.h"

namespace game::tropical {

// Disguiso's clothes.
inline LookData disguise() {
    return costumeOf({{"facial", "disguiso"}, {"overshirt", "blackcoat"}, {"overpants", "badagent1"}});
}

} // namespace game::tropical
