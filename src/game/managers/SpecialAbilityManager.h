#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"
#include "vessa/Entity.h"

#include <string>
#include <vector>

namespace game {

// Stores the player's special abilities across scenes, as their XML descriptions. Other characters' abilities end with
// their scene.
class SpecialAbilityManager : public Manager {
public:
    void store(const Entity* character, const Xml& ability);
    void forget(const Entity* character, std::string_view id);
    std::vector<Xml> stored() const; // Returns the stored abilities that are valid on the current island.
};

} // namespace game
