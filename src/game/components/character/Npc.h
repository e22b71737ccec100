#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Marks a non-player character.
class Npc : public Component {
public:
    bool ignoreDepth = false; // The player is never sorted in front of or behind it.
};

// The distance within which the player counts as near a character.
class CharacterProximity : public Component {
public:
    explicit CharacterProximity(int proximity) : proximity(proximity) {}
    int proximity;
};

} // namespace game
