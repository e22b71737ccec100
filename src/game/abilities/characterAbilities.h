#pragma once
// The special abilities of a character. The SpecialAbilityManager also stores the player's in the profile.

#include "game/gameNamespace.h"
#include "vessa/Entity.h"

namespace platform {
class Value;
}
namespace game {
class ProfileData;
class SpecialAbilityData;
} // namespace game

namespace game::CharUtils {

// These two look for an ability of the same class.
[[nodiscard]] bool hasSpecialAbility(const Ref<Entity>& character, const SpecialAbilityData& ability);
[[nodiscard]] bool checkSpecialAbilityValue(const Ref<Entity>& character, const SpecialAbilityData& ability,
                                            const Value& value);
// A portrait gets none.
void addSpecialAbility(const Ref<Entity>& character, const Ref<SpecialAbilityData>& ability, bool activate = false);
// Removes that record if the character holds it, and else the first one of its class.
void removeSpecialAbility(const Ref<Entity>& character, SpecialAbilityData& ability, bool alsoStored = false);
void removeSpecialAbilityByClass(const Ref<Entity>& character, const Class& abilityClass, bool alsoStored = false);
// Takes the profile's abilities off the character, and leaves them stored.
void removeCharacterLevelSpecialAbilities(const Ref<Entity>& character, const ProfileData& profile);
void triggerSpecialAbility(const Ref<Entity>& character);

} // namespace game::CharUtils
