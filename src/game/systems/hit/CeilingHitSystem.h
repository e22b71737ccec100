#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

// Stops rising colliders at ceilings, unless they climb.
class CeilingHitSystem : public HitSystem<SceneCollisionNode> {
    void beginStep() override { clips_.collect(space()); }
    void updateNode(SceneCollisionNode&, double time) override;

    ClipHits<ClipHitNode<hit::Ceiling>> clips_{this};
    ColorHits<hit::Ceiling> colors_{this};
};

} // namespace game
