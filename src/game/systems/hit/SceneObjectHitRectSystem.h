#pragma once
#include "game/systems/hit/SceneObjectHitSystem.h"

namespace game {

// Keeps a box-shaped pusher beside the objects that it walks into, and moves both at a speed shared by mass.
class SceneObjectHitRectSystem : public SceneObjectHitSystem<RectangularCollider> {
    bool collide(Pusher& pusher, SceneObjectHitNode& object) const override;
    static void push(Pusher& pusher, SceneObjectHitNode& object);
};

} // namespace game
