#pragma once
// Builds the entities that run and display particle effects. Each function returns the entity, already in the group.
//
//     EmitterCreator::create(group, layer, preset<Sweat>(), {.parent = hero, .id = "sweat", .follow = head});

#include "engine/components/Spatial.h"
#include "game/components/Emitter.h"
#include "vessa/Entity.h"

namespace platform {
class BitmapParticleRenderer;
}
namespace engine {
class DisplayGroup;
class Group;
} // namespace engine

namespace game::EmitterCreator {

struct Options {
    Point offset = {};         // The emitter's position relative to the entity, which starts at (0, 0).
    Entity* parent = nullptr;  // The effect sleeps and is removed with this entity.
    std::string id = {};       // The default is "emitter".
    Spatial* follow = nullptr; // The entity copies this position every frame.
    bool start = true;         // If false, the effect waits for `Emitter::start`.
};

// Shows the effect in front of everything else in the container.
Ref<Entity> create(Group* group, Container* container, ParticleEmitter* emitter, const Options& options = {});

// Like `create`, with the caller's renderer. The entity has no default id, and it only records its parent: it neither
// sleeps nor is removed with it.
Ref<Entity> createBitmapRenderer(Group* group, Container* container, BitmapParticleRenderer* renderer,
                                 ParticleEmitter* emitter, const Options& options = {});

// Returns a particle image that shows an art file of the assets, once that has loaded.
Ref<ParticleImage> externalImage(Group* group, const std::string& path);

} // namespace game::EmitterCreator
