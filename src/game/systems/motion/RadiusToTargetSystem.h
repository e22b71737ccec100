/*
 * Declares the system that keeps an entity on a circle, on the side that faces a target. The
 * circle comes from the RadiusControl, the result goes to the Spatial, and ShellApi supplies the
 * camera conversion.
 */
#pragma once
#include "engine/ShellApi.h"
#include "engine/components/TargetSpatial.h"
#include "game/components/motion/RadiusControl.h"
#include "vessa/GameSystem.h"

namespace game {

struct RadiusToControlNode : Node {
    Slot<Spatial> spatial;
    Slot<TargetSpatial> target;
    Slot<RadiusControl> radiusControl;
};

// Runs for sleeping entities and paused groups too.
class RadiusToTargetSystem : public ListIteratingSystem<RadiusToControlNode>, public NeedsShellApi {
public:
    RadiusToTargetSystem() : ListIteratingSystem(SystemPriorities::move) {}

private:
    void updateNode(RadiusToControlNode& node, double time) override;
};

} // namespace game
