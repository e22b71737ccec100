#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "vessa/Entity.h"

namespace game {

class SpecialAbilityData;

// Gives and takes special abilities, and stores the player's in the profile so that they return in every scene. Those
// of other characters end with their scene.
class SpecialAbilityManager : public Manager {
public:
    void addSpecialAbility(Entity& character, const Ref<SpecialAbilityData>& ability, bool activate = false);
    void removeSpecialAbility(Entity& character, SpecialAbilityData& ability);
    // Gives a new scene's player the stored abilities that are valid on the current island.
    void restore();

private:
    bool isPlayer(const Entity& character) const;
    void forget(std::string_view id);
};

} // namespace game
