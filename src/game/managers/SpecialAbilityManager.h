#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"
#include "vessa/Entity.h"

#include <string>
#include <vector>

namespace game {

// The special abilities that the player keeps from scene to scene, as the elements that describe them. What other
// characters get goes with their scene.
class SpecialAbilityManager : public Manager {
public:
    void store(const Entity* character, const Xml& ability);
    void forget(const Entity* character, std::string_view id);
    std::vector<Xml> stored() const; // for the player of a new scene: those that may run on this island
};

} // namespace game
