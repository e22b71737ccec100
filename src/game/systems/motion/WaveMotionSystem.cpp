/*
 * Drives properties with periodic functions, each wave advancing its own phase.
 */
#include "game/systems/motion/WaveMotionSystem.h"

namespace game {

void WaveMotionSystem::updateNode(WaveMotionNode& node, double time) {
    WaveMotion& motion = *node.waveMotion;
    SpatialAddition* addition = node.spatialAddition;
    for (WaveMotionData& wave : motion.data) {
        const double value = wave.type(wave.radians) * wave.magnitude;
        // The addition is overwritten with the current value, whereas the Spatial's own property
        // accumulates it.
        if (addition) addition->*wave.property.added = value;
        else (*node.spatial).*wave.property.own += value;
        wave.radians += wave.useTime ? wave.rate * time : wave.rate;

        // Waiting until the value is near normal avoids a visible jump. The return is needed
        // because the component being looped over has just been removed.
        if (motion.subside && addition && std::abs(value - wave.normalValue) < wave.rate) {
            motion.subside = false;
            addition->reset();
            node.entity->remove<WaveMotion>();
            return;
        }
    }
}

} // namespace game
