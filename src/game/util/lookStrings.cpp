/*
 * Makes look strings from a character's current look or, if the player's entity has none, from the
 * look saved in the profile.
 */
#include "game/util/lookStrings.h"

#include "engine/ShellApi.h"
#include "game/data/character/LookConverter.h"
#include "game/data/profile/ProfileData.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"

namespace game::LookConverter {

using SkinUtils::getLook;

std::string getLookString(const Ref<Entity>& character) {
    const double legColor = CharUtils::getPartColor(character, CharUtils::LEG_FRONT);
    // A leg colour of NaN means that there is none, so it is passed on as an empty Value.
    return getLookStringFromLookData(getLook(character).value(), std::isnan(legColor) ? Value() : legColor);
}

std::string assertLookString(ShellApi& shellApi) {
    if (getLook(shellApi.player)) return getLookString(shellApi.player);
    const Ref<PlayerLook> saved = shellApi.currentProfile()->look;
    // Without a saved look, the string is that of an empty LookData.
    return getLookStringFromLookData(saved ? lookDataFromPlayerLook(*saved) : LookData());
}

} // namespace game::LookConverter
