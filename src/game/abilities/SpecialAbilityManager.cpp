/*
 * Gives and takes abilities through CharUtils and, for the player, keeps the profile's XML list in
 * step. Entries are matched by the stored id, and each change is saved before the legacy follower
 * store is told. restore() goes the other way and builds new records from the stored XML for the
 * player of a new scene.
 */
#include "game/abilities/SpecialAbilityManager.h"

#include "engine/ShellApi.h"
#include "game/abilities/SpecialAbilityControl.h"
#include "game/abilities/characterAbilities.h"
#include "game/abilities/legacyFollowers.h"
#include "game/components/character/Player.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/ProfileManager.h"
#include "game/util/CharUtils.h"

namespace game {

void SpecialAbilityManager::addSpecialAbility(Entity& character, const Ref<SpecialAbilityData>& ability,
                                              bool activate) {
    CharUtils::addSpecialAbility(&character, ability, activate);
    if (!isPlayer(character)) return;
    if (!ability->xmlData) ability->convertToXML();
    // A copy is stored, so that setting the id does not alter the record's own XML.
    Xml stored = ability->xmlData.clone();
    stored.setAttribute("id", ability->storedId());
    // Taking out the old entry first leaves one entry per id: granting "redBalloon" twice stores
    // it once, with the newer data.
    forget(ability->storedId());
    shellApi->currentProfile()->specialAbilityDatas.push_back(stored);
    shellApi->profileManager()->save();
    addLegacyFollower(*shellApi, *ability);
}

void SpecialAbilityManager::removeSpecialAbility(Entity& character, SpecialAbilityData& ability) {
    // This must come before the search for a successor. It flags the held record, which then no
    // longer counts; otherwise the ability would find itself and its entry would stay stored.
    CharUtils::removeSpecialAbility(&character, ability);
    if (!isPlayer(character)) return;

    // An ability that is being replaced must not take the stored entry of its successor along.
    const Ref<SpecialAbilityControl> control = character.get<SpecialAbilityControl>();
    // A successor is a record with the same stored id that is not flagged for removal. The
    // profile's entry then belongs to it.
    const auto succeeds = [&](const auto& other) {
        return !other->removeFlag() && other->storedId() == ability.storedId();
    };
    if (control && std::ranges::any_of(control->specials(), succeeds)) return;
    forget(ability.storedId());
    shellApi->profileManager()->save();
    removeLegacyFollower(*shellApi, ability);
}

// In a cut scene a dummy stands in for the player.
bool SpecialAbilityManager::isPlayer(const Entity& character) const {
    return character.has<Player>() || shellApi->player == &character;
}

// Goes to CharUtils directly, because addSpecialAbility() of this class would change the stored
// list during the loop and save the profile again. Abilities that are not valid on this island are
// skipped but stay stored.
void SpecialAbilityManager::restore() {
    if (!shellApi->player) return;
    for (const Xml& stored : shellApi->currentProfile()->specialAbilityDatas)
        if (const auto ability = make<SpecialAbilityData>(stored); ability->isValidIsland(shellApi->island))
            CharUtils::addSpecialAbility(shellApi->player, ability, true);
}

void SpecialAbilityManager::forget(std::string_view id) {
    std::erase_if(shellApi->currentProfile()->specialAbilityDatas,
                  [&](const Xml& stored) { return stored.attribute("id") == id; });
}

} // namespace game
