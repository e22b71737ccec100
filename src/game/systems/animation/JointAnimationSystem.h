#pragma once
#include "engine/components/Spatial.h"
#include "game/components/animation/AnimationSlot.h"
#include "game/components/rig/Joint.h"
#include "game/components/timeline/Timeline.h"
#include "vessa/GameSystem.h"

namespace game {

struct JointAnimationNode : Node {
    Slot<Spatial> spatial;
    Slot<Joint> joint;
    Slot<Timeline> timeline; // That of the slot which drives the joint.
};

// Puts each animated joint into its pose for the current frame.
class JointAnimationSystem : public GameSystem<JointAnimationNode> {
public:
    JointAnimationSystem() : GameSystem(SystemPriorities::animate, FixedTimestep::animation) {
        onlyApplyLastUpdateOnCatchup = true;
    }

    // Poses one joint at once, without waiting for the next animation step.
    static void pose(const Joint& joint, const Timeline& timeline, Spatial& spatial);

private:
    void updateNode(JointAnimationNode&, double time) override;
};

} // namespace game
