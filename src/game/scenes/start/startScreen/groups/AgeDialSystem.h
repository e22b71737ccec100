#pragma once
#include "engine/components/Display.h"
#include "engine/components/Tween.h"
#include "game/scenes/start/startScreen/groups/AgeDial.h"
#include "vessa/GameSystem.h"

namespace game::start {

struct AgeDialNode : Node {
    Slot<AgeDial> dial;
    Slot<Display> display;
    Slot<Tween> tween;
};

// Rolls each wheel by one digit when it is asked to.
class AgeDialSystem : public GameSystem<AgeDialNode> {
private:
    void nodeAdded(AgeDialNode& node) override;
    void updateNode(AgeDialNode& node, double time) override;
};

} // namespace game::start
