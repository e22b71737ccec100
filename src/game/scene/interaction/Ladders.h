#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

// Finds the ladders that lead from a character's floor to another one above.
class Ladders {
public:
    explicit Ladders(System* system) : ladders_(system) {}

    // Returns null if the goal can be reached without a ladder, or by none.
    Entity* upTo(Point goal, const Entity& climber);
    // Returns the ladder at that point if it leads up or down from the climber's floor, or null.
    Entity* at(Point point, const Entity& climber);

private:
    Nodes<ClipHitNode<hit::Climb>> ladders_;
};

} // namespace game
