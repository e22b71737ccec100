#include "game/systems/motion/PositionSmoothingSystem.h"

#include "vessa/Engine.h"

#include <cmath>

namespace game {

namespace {

// Gives whether the picture must follow.
bool show(Watched& shown, Watched& moved, double& previous, double ratio) {
    if (shown.changedFor(Spatial::forMotion)) { // somebody has put it there
        shown.seenBy(Spatial::forMotion);
        moved.value = previous = shown.value;
        return false;
    }
    if (moved != previous) {
        shown.value = std::isnan(previous) ? moved.value : ratio * moved + (1 - ratio) * previous;
        return true;
    }
    if (!moved.changedFor(Motion::forSmoothing)) return false;
    moved.seenBy(Motion::forSmoothing);
    shown.value = moved.value;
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
    const bool x = show(spatial.x, motion.x, motion.previousX, ratio);
    const bool y = show(spatial.y, motion.y, motion.previousY, ratio);
    const bool turned = show(spatial.rotation, motion.rotation, motion.previousRotation, ratio);
    if (x || y || turned) spatial.invalidate();
}

} // namespace game
