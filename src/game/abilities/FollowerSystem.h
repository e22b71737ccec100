#pragma once
#include "engine/components/Spatial.h"
#include "engine/components/TargetSpatial.h"
#include "game/components/timeline/Timeline.h"
#include "platform/display/DisplayObject.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

// A pet that hovers behind a character.
class Follower : public Component {
public:
    Point velocity; // Per step.
    Point offset;   // The random point near its place towards which it drifts.
    double damp = 0.92;
    bool flipDisabled = false;
    Ref<DisplayObject> flipClip; // A part that is mirrored back when the pet turns, such as lettering.
    Ref<Timeline> swapTimeline;  // A part that has one frame for each side.
};

struct FollowerNode : Node {
    Slot<Follower> follower;
    Slot<Spatial> spatial;
    Slot<TargetSpatial> targetSpatial;
};

// Moves each pet on a damped spring towards its place, tilts it with its speed, and turns it to face its holder.
class FollowerSystem : public ListIteratingSystem<FollowerNode> {
public:
    FollowerSystem() : ListIteratingSystem(SystemPriorities::update, {.time = 1.0 / 60}) {}

private:
    void updateNode(FollowerNode&, double time) override;
};

} // namespace game
