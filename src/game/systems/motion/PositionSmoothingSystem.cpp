/*
 * Blends the simulated position and rotation of Motion into the Spatial. nodeAdded starts
 * simulation and previous step at the Spatial's values, update fixes the ratio before any node is
 * visited, and interpolate then handles each property. It writes the value field directly; a write
 * flagged as a change for forMotion would count as a teleport on the next update.
 */
#include "game/systems/motion/PositionSmoothingSystem.h"

#include "vessa/Engine.h"

#include <cmath>

namespace game {

namespace {

// Interpolates one property, and returns whether the display needs an update.
bool interpolate(Watched& shown, Watched& simulated, double& previous, double ratio) {
    if (shown.changedFor(Spatial::forMotion)) { // The Spatial was set directly: teleport.
        shown.seenBy(Spatial::forMotion);
        // Moving the previous step along too keeps the next blend from starting at the old place.
        simulated.value = previous = shown.value;
        return false;
    }
    if (simulated != previous) {
        // From 100 to 108, a ratio of 0.25 shows 102. Without a previous value there is nothing to
        // blend from.
        shown.value = std::isnan(previous) ? simulated.value : ratio * simulated + (1 - ratio) * previous;
        return true;
    }
    // The shown value may still be a blend of earlier steps, so a flagged change gets one final
    // write of the exact value.
    if (!simulated.changedFor(Motion::forSmoothing)) return false;
    simulated.seenBy(Motion::forSmoothing);
    shown.value = simulated.value;
    return true;
}

} // namespace

void PositionSmoothingSystem::update(double time) {
    const Engine& engine = *systemManager;
    ratio_ = engine.fixedTimestepUpdates ? engine.fixedTimestepAccumulatorRatio(FixedTimestep::motion.link) : 1;
    GameSystem::update(time);
}

void PositionSmoothingSystem::nodeAdded(PositionSmoothingNode& node) {
    Motion& motion = *node.motion;
    motion.x.value = motion.previousX = node.spatial->x;
    motion.y.value = motion.previousY = node.spatial->y;
    motion.rotation.value = motion.previousRotation = node.spatial->rotation;
}

void PositionSmoothingSystem::updateNode(PositionSmoothingNode& node, double) {
    Spatial& spatial = *node.spatial;
    Motion& motion = *node.motion;
    const double ratio = motion.smoothPosition ? ratio_ : 1;
    // These are separate statements because || would skip the remaining properties once one had
    // changed.
    const bool x = interpolate(spatial.x, motion.x, motion.previousX, ratio);
    const bool y = interpolate(spatial.y, motion.y, motion.previousY, ratio);
    const bool turned = interpolate(spatial.rotation, motion.rotation, motion.previousRotation, ratio);
    if (x || y || turned) spatial.invalidate();
}

} // namespace game
