#pragma once
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "game/components/Emitter.h"
#include "vessa/GameSystem.h"

namespace game {

struct ParticleNode : Node {
    Slot<Spatial> spatial;
    Slot<Emitter> emitter;
    Maybe<SpatialOffset> offset;
};

// Moves each emitter with its entity, steps it, and removes finished effects. Its default priority is 0, so it runs
// before all systems with a named priority.
class ParticleSystem : public ListIteratingSystem<ParticleNode> {
private:
    void updateNode(ParticleNode& node, double time) override;
    void nodeRemoved(ParticleNode& node) override;
};

} // namespace game
