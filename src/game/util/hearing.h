#pragma once
#include "engine/ShellApi.h"
#include "game/data/profile/ProfileData.h"
#include "platform/sound/Sound.h"

namespace game {

// Whether the player can hear effects and voices. What he cannot hear must be seen.
inline bool canHear(const ShellApi& shellApi) {
    return Sound::masterVolume() != 0 && shellApi.currentProfile()->effectsVolume != 0;
}

} // namespace game
