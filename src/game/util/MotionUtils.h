#pragma once
// Helpers that give movement orders to entities and test their boxes.
//
//     MotionUtils::moveToTarget(ball, {400, 300})->onFinalReached.addOnce(this, &Street::kick);
//     MotionUtils::followPath(boat, {{0, 100}, {900, 100}}, {.lockControl = false, .loop = true});
//     MotionUtils::followInputEntity(player, shellApi->inputEntity);
//
// A character steers itself; any other entity needs a MotionControlBase that describes its acceleration.

#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/Destination.h"
#include "game/components/motion/WaveMotion.h"
#include "game/components/motion/physics.h"
#include "game/gameNamespace.h"

#include <optional>
#include <vector>

namespace platform {
class DisplayObject;
}
namespace engine {
class Group;
}

namespace game {
class StretchSquash;
}

namespace game::MotionUtils {

// --- orders. A new order interrupts the previous one. The entity stays awake off screen.
struct Approach {
    bool lockControl = false; // When false, a press interrupts the order.
    // The arrival distance. If empty, the previous one is kept.
    std::optional<Point> minTargetDelta = std::nullopt;
};
struct Walk {
    bool lockControl = true;
    bool loop = false;
    std::optional<Point> minTargetDelta = std::nullopt;
};
struct Pursuit {
    bool lockControl = true;
    bool applyCameraOffset = false; // The target is in screen coordinates.
    std::optional<Point> minTargetDelta = std::nullopt;
};
Ref<Destination> moveToTarget(const Ref<Entity>& entity, Point position, const Approach& options = {});
Ref<Destination> followPath(const Ref<Entity>& entity, std::vector<Point> path, const Walk& options = {});
// Follows the target until the order is interrupted.
Ref<Destination> followEntity(const Ref<Entity>& entity, const Ref<Entity>& target, const Pursuit& options = {});
void followInputEntity(const Ref<Entity>& entity, const Ref<Entity>& inputEntity, bool applyCameraOffset = true);

void zeroMotion(const Ref<Entity>&); // Stops both axes, but not the rotation.
void zeroMotion(const Ref<Entity>& entity, Motion::Axis);

// Adds an oscillation: addWaveMotion(boat, {.property = "y", .magnitude = 10, .rate = 0.05}). An entity may have
// several.
Ref<WaveMotion> addWaveMotion(const Ref<Entity>& entity, const WaveMotionData&);
// Gives the entity what squashing and stretching need; components that it has already are kept.
Ref<StretchSquash> addStretchSquash(const Ref<Entity>& entity, Group* group = nullptr);

// --- colliders

// Adds those of the usual colliders that the entity lacks, so that it stands on platforms, stops at walls and floats.
// If the group, by default the entity's own, is a scene, the entity is also kept inside the scene's bounds.
void addColliders(const Ref<Entity>& entity, Group* group = nullptr);
void addSceneBounds(const Ref<Entity>& entity, Group* group = nullptr);
// Does the same with a list of components: addColliders<CurrentHit, ZoneCollider>(dog).
template <class First, class... Rest> void addColliders(const Ref<Entity>& entity, Group* group = nullptr) {
    (entity->getOrAdd<First>(), ..., entity->getOrAdd<Rest>());
    addSceneBounds(entity, group);
}

// --- positions and boxes of nodes
struct Box {
    Point position;
    Rectangle edge; // Relative to the position.
    Entity* entity;
    Rectangle placed() const { return {position.x + edge.x, position.y + edge.y, edge.width, edge.height}; }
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

// Returns an Edge of the object's size, centred on the origin.
Ref<Edge> boundsToEdge(const DisplayObject&, double margin = 0);

} // namespace game::MotionUtils
