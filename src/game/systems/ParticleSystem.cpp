/*
 * Carries out the requests that other code leaves as flags in an entity's emitter component. An
 * update places the emitter, takes the requests, steps the particles and finally deals with
 * removal.
 */
#include "game/systems/ParticleSystem.h"

#include "engine/group/Group.h"
#include "engine/util/entityLookup.h"

namespace game {

namespace {

// A value that the entity does not have yet leaves the emitter's as it is.
void moveEmitter(const ParticleNode& node, ParticleEmitter& emitter) {
    Point position = node.spatial->position();
    double rotation = node.spatial->rotation;
    if (node.offset) {
        position = position + Point{node.offset->x, node.offset->y};
        rotation += node.offset->rotation;
    }
    if (std::isfinite(position.x + position.y)) emitter.position = position;
    if (std::isfinite(rotation)) emitter.rotation = rotation;
}

void removeEffect(Entity* entity) {
    if (const Ref<Group> group = getOwningGroup(entity)) group->removeEntity(entity);
}

} // namespace

void ParticleSystem::updateNode(ParticleNode& node, double time) {
    Emitter& requests = *node.emitter;
    // Requests made during sleep stay set and are carried out after waking, unless the effect is
    // removed here.
    if (node.entity->isSleeping()) {
        if (requests.removeOnSleep) removeEffect(node.entity);
        return;
    }
    const Ref<ParticleEmitter> emitter = requests.emitter;
    if (!emitter) return;

    // Placing comes first, so that a start and the step below already work with this frame's
    // position.
    moveEmitter(node, *emitter);
    // Each flag is cleared as it is read, so a request acts once. If several are set, a stop has
    // the last word.
    if (std::exchange(requests.start, false)) emitter->start();
    if (std::exchange(requests.pause, false)) emitter->pause();
    if (std::exchange(requests.resume, false)) emitter->resume();
    if (std::exchange(requests.stop, false)) emitter->stop();
    emitter->update(time);

    if (!requests.remove) return;
    // `remove` stays set over several updates: the silenced counter adds no more particles, and
    // the entity goes once the last one has died.
    if (emitter->counter) emitter->counter->silence();
    if (emitter->particles().empty()) removeEffect(node.entity);
}

void ParticleSystem::nodeRemoved(ParticleNode& node) {
    if (const Ref<ParticleEmitter> emitter = node.emitter->emitter) {
        emitter->stop();
        emitter->removeAllInitializers();
    }
}

} // namespace game
