#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Lets the CharacterDepthSystem sort the player among the other characters after each landing.
class DepthChecker : public Component {
public:
    bool checkForLand = true; // The next landing is still to be handled.
};

} // namespace game
