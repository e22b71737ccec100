#pragma once
#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "game/components/hit/ProximityHit.h"
#include "vessa/Nodes.h"
#include "vessa/System.h"
#include "vessa/SystemPriorities.h"

namespace game {

struct ProximityHitNode : Node {
    Slot<ProximityHit> hit;
    Slot<Spatial> spatial;
    Slot<Id> id;
};

// Tests every pair of awake entities that carry a ProximityHit. The earlier of the two decides which test applies.
class ProximityHitSystem : public System {
public:
    ProximityHitSystem() : System(SystemPriorities::checkCollisions, FixedTimestep::motion) {}
    void update(double time) override;

private:
    Nodes<ProximityHitNode> nodes_{this};
};

} // namespace game
