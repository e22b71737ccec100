/*
 * Edits the list of ability descriptions in the current profile and saves the profile after each
 * change; reading filters a copy by the current island. Both changes require the Player component,
 * so a call for another character, or for null, does nothing.
 */
#include "game/managers/SpecialAbilityManager.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "game/components/character/Player.h"
#include "game/managers/ProfileManager.h"

#include <algorithm>

namespace game {

void SpecialAbilityManager::store(const Entity* character, const Xml& ability) {
    if (!character || !character->has<Player>()) return;
    shellApi->currentProfile()->specialAbilityDatas.push_back(ability.clone());
    shellApi->profileManager()->save();
}

void SpecialAbilityManager::forget(const Entity* character, std::string_view id) {
    if (!character || !character->has<Player>()) return;
    // Removes every entry with this id, since store() appends without looking for duplicates.
    std::erase_if(shellApi->currentProfile()->specialAbilityDatas,
                  [&](const Xml& ability) { return ability.attribute("id") == id; });
    shellApi->profileManager()->save();
}

std::vector<Xml> SpecialAbilityManager::stored() const {
    std::vector<Xml> abilities = shellApi->currentProfile()->specialAbilityDatas;
    std::erase_if(abilities, [&](const Xml& ability) {
        const Xml islands = ability.child("validIslands"); // Without this element it is valid everywhere.
        const auto names = DataUtils::getArray(islands);
        // An ability listed for "ice, family" is left out on other islands but stays in the
        // profile.
        return islands && std::ranges::find(names, shellApi->island) == names.end();
    });
    return abilities;
}

} // namespace game
