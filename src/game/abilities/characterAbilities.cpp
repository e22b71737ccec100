/*
 * Gives, finds, triggers and removes abilities by way of the character's SpecialAbilityControl,
 * which is added with the first ability. The functions set flags and leave the running of
 * abilities to the SpecialAbilityControlSystem. Removal can take a detour through the
 * SpecialAbilityManager, which also updates the profile and calls back here.
 */
#include "game/abilities/characterAbilities.h"

#include "engine/ShellApi.h"
#include "engine/components/Interaction.h"
#include "engine/util/PlatformUtils.h"
#include "game/abilities/SpecialAbilityControlSystem.h"
#include "game/abilities/SpecialAbilityManager.h"
#include "game/components/character/RigCharacter.h"
#include "game/data/profile/ProfileData.h"
#include "game/util/EntityUtils.h"

namespace game::CharUtils {

// Returns null both for a character without a control and for one that holds no ability of the
// class.
static Ref<SpecialAbilityData> heldAbility(const Ref<Entity>& character, const Class* abilityClass) {
    const Ref<SpecialAbilityControl> control = character->get<SpecialAbilityControl>();
    return control ? control->getSpecialByClass(abilityClass) : nullptr;
}

bool hasSpecialAbility(const Ref<Entity>& character, const SpecialAbilityData& ability) {
    return heldAbility(character, ability.specialClass);
}

// The values tell apart abilities of one class that came from different cards.
bool checkSpecialAbilityValue(const Ref<Entity>& character, const SpecialAbilityData& ability, const Value& value) {
    const Ref<SpecialAbilityData> held = heldAbility(character, ability.specialClass);
    return held && held->value.equals(value);
}

void addSpecialAbility(const Ref<Entity>& character, const Ref<SpecialAbilityData>& ability, bool activate) {
    const Ref<RigCharacter> rig = character->get<RigCharacter>();
    // A rig without nextCharData does not count as a portrait and goes on.
    if (rig && rig->nextCharData && rig->nextCharData->type == CharacterType::PORTRAIT) return;

    SpecialAbilityControl* control = character->getOrAdd<SpecialAbilityControl>();
    // This makes the system count the triggers for tracking, which it does for the player's
    // abilities alone.
    control->userActivated = character == EntityUtils::getOwningGroup(character)->shellApi->player;
    // On a touch device the space bar is not listened to; there the HUD's action button calls
    // onTrigger().
    if (control->userActivated && !PlatformUtils::onTouchDevice() && character->has<Interaction>())
        character->get<Interaction>()->keyDown.add(control, &SpecialAbilityControl::onKeyDownHandler);
    control->addSpecial(ability);
    // Passing false counts as a change too: if the record already has a running instance, the next
    // update deactivates it.
    ability->setActivate(activate);
    runFor<SpecialAbilityControlSystem>(character);
}

void removeSpecialAbility(const Ref<Entity>& character, SpecialAbilityData& ability, bool alsoStored) {
    // The manager calls this function again with alsoStored left false, so the detour is made
    // once.
    if (alsoStored)
        return EntityUtils::getOwningGroup(character)->shellApi->specialAbilityManager()->removeSpecialAbility(
            *character, ability);
    const Ref<SpecialAbilityControl> control = character->get<SpecialAbilityControl>();
    if (!control) return;
    // Compares addresses, since callers may pass a record that was just built from XML and equals
    // a held one in content only.
    const bool held =
        std::ranges::any_of(control->specials(), [&](const auto& record) { return record.get() == &ability; });
    // A record that is no longer held but still flagged is in the middle of its own removal.
    // Falling back to the class would then take away another ability of the same class.
    if (held) ability.remove();
    else if (!ability.removeFlag()) control->removeSpecialByClass(ability.specialClass);
}

void removeSpecialAbilityByClass(const Ref<Entity>& character, const Class& abilityClass, bool alsoStored) {
    if (const auto held = heldAbility(character, &abilityClass)) removeSpecialAbility(character, *held, alsoStored);
}

// The records built here are not the held ones, so the removal goes by their class. The profile is
// left alone, which also keeps its list unchanged during the loop.
void removeCharacterLevelSpecialAbilities(const Ref<Entity>& character, const ProfileData& profile) {
    for (const Xml& stored : profile.specialAbilityDatas)
        removeSpecialAbility(character, *make<SpecialAbilityData>(stored));
}

// Sets a flag, so several calls before the next update make one trigger.
void triggerSpecialAbility(const Ref<Entity>& character) {
    if (const auto control = character->get<SpecialAbilityControl>()) control->trigger = true;
}

} // namespace game::CharUtils
