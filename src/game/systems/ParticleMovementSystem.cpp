/*
 * Compares the camera's offset with that of the previous update and adds the difference to the
 * position of each live particle.
 */
#include "game/systems/ParticleMovementSystem.h"

#include "engine/systems/CameraSystem.h"

namespace game {

// Starting from the camera's present offset keeps the first update from shifting particles by the
// whole offset.
ParticleMovementSystem::ParticleMovementSystem(CameraSystem* camera)
    : System(SystemPriorities::lowest), camera_(camera), lastOffset_(camera ? camera->offset() : Point{}) {}

ParticleMovementSystem::~ParticleMovementSystem() = default;

void ParticleMovementSystem::update(double) {
    if (!camera_) return;
    const Point offset = camera_->offset(), shift = offset - std::exchange(lastOffset_, offset);
    if (shift == Point{} || !std::isfinite(shift.x + shift.y)) return;
    for (ParticleMovementNode& node : nodes_) {
        const Ref<ParticleEmitter> emitter = node.emitter->emitter;
        if (!emitter) continue;
        for (Particle& particle : emitter->particles()) particle.position = particle.position + shift;
        // One signal per emitter is enough, after all its particles have moved.
        emitter->changed.dispatch();
    }
}

} // namespace game
