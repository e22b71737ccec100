#pragma once
#include "game/dialog/Dialog.h"
#include "game/systems/hit/HitSystem.h"

namespace game {

struct TalkerNode : Node {
    Slot<Dialog> dialog;
    Slot<Spatial> spatial;
    Slot<Display> display;
};

// Finds out where a visitor can stop to talk to somebody: on ground, on the same side of a wall, and not in front of a
// third person.
class StandingRoom {
public:
    explicit StandingRoom(System* system)
        : talkers_(system), areas_(system), floors_(system), walls_(system), paintedWalls_(system) {}

    // Returns the point to walk to. It is the wanted one if there is room, and otherwise the best within talking
    // distance. Who sits or stands too high is talked to from below.
    Point beside(const Entity& host, const Entity& visitor, Point wanted, const ShellApi*);

private:
    double floorAt(double x, double feet) const;
    bool wallBetween(double from, double to, double feet) const;
    double crowdAt(double x, const Entity& host, const Entity& visitor) const;

    Nodes<TalkerNode> talkers_;
    Nodes<BitmapHitAreaNode> areas_;
    ClipHits<ClipHitNode<hit::Platform>> floors_;
    ClipHits<ClipHitNode<hit::Wall>> walls_;
    ColorHits<hit::Wall> paintedWalls_;
    const BitmapHitArea* area_ = nullptr; // Valid during a call.
};

} // namespace game
