/*
 * Declares the system that makes one Spatial follow another, at once or by easing. The shell is
 * needed only for targets whose position must be converted to the scene.
 */
#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "game/components/motion/Draggable.h"
#include "game/components/motion/FollowTarget.h"
#include "vessa/GameSystem.h"

namespace game {

struct FollowTargetNode : Node {
    Slot<Spatial> follower;
    Slot<FollowTarget> followTarget;
    // If present, it must be active for the entity to follow.
    Maybe<Draggable> draggable;
    // Limits the goal rather than the follower, and only if the FollowTarget has an offset or uses
    // the camera's.
    Maybe<MotionBounds> bounds;
    Maybe<Edge> edge;
};

class FollowTargetSystem : public GameSystem<FollowTargetNode>, public NeedsShellApi {
public:
    FollowTargetSystem() : GameSystem(SystemPriorities::move) {}

private:
    void updateNode(FollowTargetNode&, double time) override;
    Point goalPosition(const FollowTargetNode&) const;
};

} // namespace game
