/*
 * Gives the phases of a frame distinct integers to sort systems by, from preUpdate at 1 to lowest
 * at 114. The enum is unscoped inside its own namespace, so a value passes as a plain int but
 * keeps its qualifier.
 */
#pragma once

namespace vessa {

// The order of systems within a frame. Lower values run earlier.
namespace SystemPriorities {
enum : int {
    preUpdate = 1,
    update = 2,
    postUpdate = 3,
    timelineControl = 4,
    timelineEvent = 5,
    animate = 6,
    moveControl = 7,
    inputComplete = 8,
    move = 10,
    resetColliderFlags = 11,
    resolveCollisions = 12,
    resolveParentCollisions = 13,
    checkCollisions = 14,
    moveComplete = 15,
    cameraZoomUpdate = 16,
    cameraUpdate = 17,
    updateAnim = 25,
    sequenceAnim = 36,
    checkAnimActive = 47,
    autoAnim = 58,
    loadAnim = 69,
    updateSound = 70,
    spatialOffset = 80,
    preRender = 81,
    render = 92,
    postRender = 93,
    sceneInteraction = 103,
    lowest = 114
};
}

} // namespace vessa
