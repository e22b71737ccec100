#pragma once
#include "game/components/animation/RigAnimation.h"
#include "game/components/skin/Skin.h"
#include "game/dialog/Talk.h"
#include "vessa/GameSystem.h"

namespace game {

struct TalkRigNode : Node {
    Slot<Talk> talk;
    Slot<RigAnimation> rigAnim;
    Slot<Skin> skin;
};

// Gives a rig character its talking mouth and eyes, and locks them against animations until it has finished.
class TalkRigSystem : public GameSystem<TalkRigNode> {
public:
    TalkRigSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(TalkRigNode&, double time) override;
};

} // namespace game
