#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

// Throws colliders that fall onto a bounce pad.
class BounceHitSystem : public HitSystem<SceneCollisionNode> {
public:
    static constexpr double MINIMUM_BOUNCE_VELOCITY = 100; // A slower collider falls through the pad.

private:
    void beginStep() override { clips_.collect(space()); }
    void updateNode(SceneCollisionNode&, double time) override;

    ClipHits<ClipHitNode<hit::Bounce>> clips_{this};
    ColorHits<hit::Bounce> colors_{this};
};

} // namespace game
