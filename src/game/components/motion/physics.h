#pragma once
// What the simulation of movement goes by. MotionUtils.h has more.

#include "engine/components/Motion.h"
#include "game/gameNamespace.h"

namespace game::MotionUtils {

constexpr double GRAVITY = 1700; // In pixels per second squared, downwards.

template <class N> Point positionOf(const N& node) { // Prefers the simulated position to the displayed one.
    if constexpr (requires { node.motion; })
        if (node.motion) return {node.motion->x, node.motion->y};
    return node.spatial->position();
}

inline void zeroMotion(Motion& motion) { // It may still turn.
    for (const Motion::Axis axis : {Motion::X, Motion::Y}) motion.zeroMotion(axis);
}

} // namespace game::MotionUtils
