/*
 * Declares the system for loose objects and the node that gathers what it reads. Most of the parts
 * are optional, and the settings in SceneObjectMotion choose which effects apply.
 */
#pragma once
#include "engine/components/Display.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/SceneObjectMotion.h"
#include "vessa/GameSystem.h"

namespace game {

struct SceneObjectMotionNode : Node {
    Slot<SceneObjectMotion> sceneObjectMotion;
    Slot<Motion> motion;
    Slot<Spatial> spatial;
    // The Maybe members can be absent. Each is tested before use, and a missing one merely
    // switches off its own effect.
    Maybe<Display> display;
    Maybe<MotionBounds> motionBounds;
    Maybe<PlatformReboundCollider> bouncePlatformCollider;
    Maybe<PlatformCollider> platformCollider;
    Maybe<RadialCollider> radialCollider;
    Maybe<WaterCollider> waterCollider;
};

// Makes loose objects bounce off their bounds and roll. Contact switches between ground friction and gravity.
class SceneObjectMotionSystem : public GameSystem<SceneObjectMotionNode> {
public:
    SceneObjectMotionSystem() : GameSystem(SystemPriorities::moveComplete, FixedTimestep::motion) {}

private:
    void updateNode(SceneObjectMotionNode&, double time) override;
};

} // namespace game
