/*
 * Builds entities that carry an emitter and the renderer that draws its particles. Both creation
 * functions go through one assembly step, which ties emitter, renderer and container together and
 * adds the optional components. They differ in the renderer, in how the parent is linked and in
 * the priority given to the particle system. The entity joins the group last, once its components
 * are complete.
 */
#include "game/util/EmitterCreator.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Parent.h"
#include "engine/group/Group.h"
#include "engine/systems/RenderSystem.h"
#include "game/systems/ParticleSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"
#include "platform/particles/BitmapParticleRenderer.h"
#include "platform/particles/ParticleImage.h"

namespace game::EmitterCreator {

namespace {

Ref<Entity> assemble(Group* group, Container* container, ParticleRenderer* renderer, ParticleEmitter* emitter,
                     const Options& options) {
    const Ref<Entity> entity = make<Entity>();
    entity->add<Spatial>();
    entity->add<Emitter>(emitter)->start = options.start;
    renderer->addEmitter(emitter);
    // Without a container the renderer is still given to the entity, but it is not placed in the
    // display tree here.
    if (container) container->add(renderer);
    entity->add<Display>(renderer)->isStatic = true;
    // An offset of (0, 0) adds no component.
    if (options.offset != Point{}) entity->add<SpatialOffset>(options.offset.x, options.offset.y);
    if (!options.id.empty()) entity->add<Id>(options.id);
    if (options.follow) {
        entity->add<FollowTarget>(options.follow);
        // The particle system runs before the follow system, so the first particles would appear at (0, 0).
        entity->get<Spatial>()->setPosition(options.follow->position());
        group->addSystem<FollowTargetSystem>();
    }
    group->addSystem<RenderSystem>();
    return entity;
}

} // namespace

Ref<Entity> create(Group* group, Container* container, ParticleEmitter* emitter, const Options& options) {
    const Ref<Entity> entity = assemble(group, container, make<ParticleRenderer>(), emitter, options);
    // This also enters the effect among the parent's children and copies the parent's sleep and
    // pause flags.
    if (options.parent) EntityUtils::addParentChild(entity, options.parent);
    if (options.id.empty()) entity->add<Id>("emitter");
    group->addSystem<ParticleSystem>();
    group->addEntity(entity);
    return entity;
}

Ref<Entity> createBitmapRenderer(Group* group, Container* container, BitmapParticleRenderer* renderer,
                                 ParticleEmitter* emitter, const Options& options) {
    const Ref<Entity> entity = assemble(group, container, renderer, emitter, options);
    if (options.parent) entity->add<Parent>(options.parent);
    group->addSystem<ParticleSystem>(SystemPriorities::update);
    group->addEntity(entity);
    return entity;
}

Ref<ParticleImage> externalImage(Group* group, const std::string& path) {
    const Ref<ParticleImage> image = make<ParticleImage>();
    // The callback fills the same object that the caller receives, so an emitter can be set up
    // with the image before the file has arrived.
    const auto loaded = [](const Content& file, const Ref<ParticleImage>& image) { image->setSource(file.display()); };
    group->shellApi->loadFile(group->shellApi->assetPrefix() + path, {group, loaded, image});
    return image;
}

} // namespace game::EmitterCreator
