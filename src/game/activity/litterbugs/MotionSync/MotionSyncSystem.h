#pragma once
#include "engine/components/Motion.h"
#include "game/gameNamespace.h"
#include "vessa/GameSystem.h"

namespace game {

// Makes an entity move as another one does.
class MotionSync : public Component {
public:
    explicit MotionSync(Ref<Motion> leader) : motion(std::move(leader)) {}
    Ref<Motion> motion;
};

struct MotionSyncNode : Node {
    Slot<Motion> motion;
    Slot<MotionSync> sync;
};

// Copies the leader's velocities once per frame. Followers of one leader therefore keep their distances exactly.
class MotionSyncSystem : public GameSystem<MotionSyncNode> {
    void updateNode(MotionSyncNode& node, double) override {
        const Motion& leader = *node.sync->motion;
        node.motion->velocity = leader.velocity;
        node.motion->pause = leader.pause;
        if (node.motion->rotationVelocity != leader.rotationVelocity)
            node.motion->rotationVelocity = static_cast<double>(leader.rotationVelocity);
    }
};

} // namespace game
