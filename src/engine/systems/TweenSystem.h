/*
 * Drives tweens: at update priority, the time passed to the system goes straight to the Tween of
 * each node, which does the actual work.
 */
#pragma once
#include "engine/components/Tween.h"
#include "engine/engineNamespace.h"
#include "vessa/GameSystem.h"

namespace engine {

struct TweenNode : Node {
    Slot<Tween> tween;
};

class TweenSystem : public GameSystem<TweenNode> {
public:
    TweenSystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(TweenNode& node, double time) override { node.tween->updateDelta(time); }
};

} // namespace engine
