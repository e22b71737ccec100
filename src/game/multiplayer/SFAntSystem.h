/*
 * Declares the system that reports a bot's avatar, and the set of components that an entity must
 * have to be reported.
 */
#pragma once
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/CharacterMovement.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/multiplayer/SFAnt.h"
#include "platform/net/RoomClient.h"
#include "vessa/GameSystem.h"

namespace game {

class SFAntGroup;

// An entity matches only while it has all of these, so removing SFAnt is enough to stop the
// reports.
struct SFAntNode : Node {
    Slot<SFAnt> ant;
    Slot<Spatial> spatial;
    Slot<CharacterMovement> charMovement;
    Slot<CharacterMotionControl> charMotionControl;
    Slot<Motion> motion;
    Slot<MotionTarget> motionTarget;
    Slot<MotionControl> motionControl;
};

// Reports the avatar of a load-test bot to the room.
class SFAntSystem : public GameSystem<SFAntNode> {
public:
    static constexpr double TRANSMIT_RATE = 0.1; // The seconds between two updates.

    SFAntSystem(RoomClient* client, SFAntGroup* group);

private:
    void updateNode(SFAntNode& node, double time) override;

    Ref<RoomClient> client_;
    // Held weakly, because the group owns this system and a strong reference would make a cycle.
    Weak<SFAntGroup> group_;
    // Both count seconds since the last update. The moving time is a part of the other, so it is
    // never the larger.
    double sinceSent_ = 0, moveTime_ = 0;
};

} // namespace game
