#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

// Finds the ladder that leads from a character's floor to another one above.
class Ladders {
public:
    explicit Ladders(System* system) : ladders_(system) {}

    // Returns null if the goal can be reached without a ladder, or by none.
    Entity* upTo(Point goal, const Entity& climber);

private:
    Nodes<ClipHitNode<hit::Climb>> ladders_;
};

} // namespace game
