/*
 * Holds a character's ability records in the order they were granted and finds them by type, class
 * or position. Removal here just flags a record through its remove(); the
 * SpecialAbilityControlSystem erases it from the list at its next update. The key handlers turn a
 * release of the space bar into the same trigger flag that onTrigger() sets.
 */
#include "game/abilities/SpecialAbilityControl.h"

#include "engine/components/Interaction.h"
#include "platform/base/trace.h"

namespace game {

static constexpr uint32_t spaceBar = 32;

// A record already in the list is left where it is. An older one of the same type is flagged
// before the new one is appended, so the new one escapes the flag, and both stay in the list until
// the next update.
void SpecialAbilityControl::addSpecial(const Ref<SpecialAbilityData>& record) {
    if (std::ranges::find(specials_, record) != specials_.end()) return;
    for (const Ref<SpecialAbilityData>& older : specials_)
        if (older->type == record->type) older->remove();
    specials_.push_back(record);
}

Ref<SpecialAbilityData> SpecialAbilityControl::getSpecialByType(std::string_view type) const {
    const auto found = std::ranges::find_if(specials_, [&](const auto& record) { return record->type == type; });
    return found != specials_.end() ? *found : nullptr;
}

// Compares class pointers, so a record of a derived class does not match.
Ref<SpecialAbilityData> SpecialAbilityControl::getSpecialByClass(const Class* specialClass) const {
    const auto found =
        std::ranges::find_if(specials_, [&](const auto& record) { return record->specialClass == specialClass; });
    return found != specials_.end() ? *found : nullptr;
}

Ref<SpecialAbilityData> SpecialAbilityControl::getSpecialAt(int index) const {
    if (index >= 0 && index < std::ssize(specials_)) return specials_[static_cast<size_t>(index)];
    trace(" Error :: SpecialAbilityControl :: getSpecialAbilityAt :: No entity at index {}", index);
    return nullptr;
}

void SpecialAbilityControl::removeSpecialByType(std::string_view type) {
    if (const auto record = getSpecialByType(type)) record->remove();
}

void SpecialAbilityControl::removeSpecialByClass(const Class* specialClass) {
    if (const auto record = getSpecialByClass(specialClass)) record->remove();
}

void SpecialAbilityControl::removeSpecialLast() {
    if (const auto record = getSpecialLast()) record->remove();
}

// remove() sets flags and leaves the list alone, so the loop may walk specials_ directly.
void SpecialAbilityControl::removeSpecialAll() {
    for (const Ref<SpecialAbilityData>& record : specials_) record->remove();
}

void SpecialAbilityControl::onKeyDownHandler(Entity& player) {
    Interaction& keys = *player.get<Interaction>();
    if (keys.keyIsDown() == spaceBar) keys.keyUp.add(this, &SpecialAbilityControl::onKeyUp);
}

// The key is checked again because this handler stays attached after the first press and can be
// called for other keys.
void SpecialAbilityControl::onKeyUp(Entity& player) {
    if (player.get<Interaction>()->keyIsUp() == spaceBar) onTrigger();
}

} // namespace game
