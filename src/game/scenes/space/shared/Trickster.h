#pragma once
// The state machine of a trickster. It runs off, stands about, and runs at the player until it has bumped into him or
// is called back. Once it is foiled it only runs to and fro, and once it is caught it stays where it is. It knocks
// nobody over while somebody speaks.

#include "game/gameNamespace.h"
#include "vessa/Entity.h"

namespace game::space {

// What the states obey.
class Trickster : public Component {
public:
    Trickster(double left, double right) : left(left), right(right) {}

    double left, right; // How far it runs.
    bool attacking = false, foiled = false, caught = false;
};

// Replaces the states of a character that CharacterGroup::addFSM has equipped, and begins with a run. Its MotionTarget
// follows the player.
void unleash(Entity& trickster);

} // namespace game::space
