#pragma once
#include "game/systems/hit/HitSystem.h"

namespace game {

// Hands a mover's velocity, acceleration, spin and friction to the colliders inside it, for their next motion step.
class MoverHitSystem : public HitSystem<SceneCollisionNode> {
public:
    MoverHitSystem() : HitSystem(SystemPriorities::resolveParentCollisions) {}

private:
    void beginStep() override { clips_.collect(space()); }
    void updateNode(SceneCollisionNode&, double time) override;

    ClipHits<ClipHitNode<hit::Mover>> clips_{this};
    ColorHits<hit::Mover> colors_{this};
};

} // namespace game
