#pragma once
// Sends things where they should be.
//
//     MotionUtils::moveToTarget(ball, {400, 300})->onFinalReached.addOnce(this, &Street::kick);
//     MotionUtils::followPath(boat, {{0, 100}, {900, 100}}, {.lockControl = false, .loop = true});
//     MotionUtils::followInputEntity(player, shellApi->inputEntity);
//
// A character walks by itself; another thing needs a MotionControlBase, which tells how it is pushed.

#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/Destination.h"
#include "game/components/motion/WaveMotion.h"
#include "game/gameNamespace.h"

#include <optional>
#include <vector>

namespace platform {
class DisplayObject;
}

namespace game::MotionUtils {

constexpr double GRAVITY = 1700; // downwards, per second squared

// --- orders. A new one interrupts the one before; the entity keeps awake off screen.
struct Approach {
    bool lockControl = false;                           // else a press of the pointer interrupts it
    std::optional<Point> minTargetDelta = std::nullopt; // near enough; none: as it was
};
struct Walk {
    bool lockControl = true;
    bool loop = false;
    std::optional<Point> minTargetDelta = std::nullopt;
};
struct Pursuit {
    bool lockControl = true;
    bool applyCameraOffset = false; // the target's place is one on the screen
    std::optional<Point> minTargetDelta = std::nullopt;
};
Ref<Destination> moveToTarget(const Ref<Entity>&, Point, const Approach& = {});
Ref<Destination> followPath(const Ref<Entity>&, std::vector<Point>, const Walk& = {});
Ref<Destination> followEntity(const Ref<Entity>&, const Ref<Entity>& target, const Pursuit& = {}); // until interrupted
void followInputEntity(const Ref<Entity>&, const Ref<Entity>& inputEntity, bool applyCameraOffset = true);

void zeroMotion(const Ref<Entity>&); // on both axes; it goes on turning
void zeroMotion(const Ref<Entity>&, Motion::Axis);

// Lets it swing around its place: addWaveMotion(boat, {.property = "y", .magnitude = 10, .rate = 0.05}). It may have
// several waves.
Ref<WaveMotion> addWaveMotion(const Ref<Entity>&, const WaveMotionData&);

// --- places and boxes of nodes
template <class N> Point positionOf(const N& node) { // where it is going to be shown
    if constexpr (requires { node.motion; })
        if (node.motion) return {node.motion->x, node.motion->y};
    return node.spatial->position();
}

struct Box {
    Point place;
    Rectangle edge; // around it
    Entity* entity;
    Rectangle placed() const { return {place.x + edge.x, place.y + edge.y, edge.width, edge.height}; }
};
template <class N> Box boxOf(const N& node) {
    Rectangle edge;
    if constexpr (requires { node.edge; })
        if (node.edge) edge = node.edge->rectangle;
    return {positionOf(node), edge, node.entity};
}
bool checkOverlap(const Box&, const Box&, bool debugDraw = false);
template <class A, class B> bool checkOverlap(const A& a, const B& b, bool debugDraw = false) {
    return checkOverlap(boxOf(a), boxOf(b), debugDraw);
}

Ref<Edge> boundsToEdge(const DisplayObject&, double margin = 0); // as large as that, around the position

} // namespace game::MotionUtils
