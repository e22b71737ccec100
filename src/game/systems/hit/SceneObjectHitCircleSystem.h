#pragma once
#include "game/systems/hit/SceneObjectHitSystem.h"

namespace game {

// Separates a round pusher from the objects that it overlaps, and exchanges velocity between them.
class SceneObjectHitCircleSystem : public SceneObjectHitSystem<CircularCollider> {
public:
    static constexpr double SPRING_COLLISION = 0.7; // The fraction of the overlap by which each of the two moves.

private:
    bool collide(Pusher& pusher, SceneObjectHitNode& object) const override;
};

} // namespace game
