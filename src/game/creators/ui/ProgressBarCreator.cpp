/*
 * Makes progress bar entities, either around art that is already there or around art that is still
 * loading. In the second case the entity enters the group without a Display, and the load callback
 * adds one.
 */
#include "game/creators/ui/ProgressBarCreator.h"

#include "engine/ShellApi.h"
#include "engine/group/Group.h"
#include "engine/systems/RenderSystem.h"
#include "game/systems/ui/ProgressBarSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"
#include "platform/files/places.h"

namespace game::ProgressBarCreator {

Ref<Entity> createFromDisplay(Container* art, Group* group) {
    const Ref<Entity> entity = make<Entity>();
    entity->add<ProgressBar>()->hideWhenInactive = false;
    entity->add<Display>(art);
    if (group) {
        group->addEntity(entity);
        group->addSystem<ProgressBarSystem>();
    }
    return entity;
}

Ref<Entity> create(Group* group, Container* container, const Options& options) {
    const Ref<Entity> entity = make<Entity>();
    entity->add<ProgressBar>();
    entity->add<Spatial>(0, 0);
    group->addEntity(entity);
    group->addSystem<ProgressBarSystem>();
    group->addSystem<RenderSystem>();
    // The offset counts only here. A bar that follows nothing starts at 0, 0.
    if (options.followed) {
        EntityUtils::addParentChild(entity, options.followed);
        EntityUtils::followTarget(entity, options.followed, {.rate = 0.3, .offset = options.offset});
    }

    const auto show = [](Ref<Clip> art, const Ref<Entity>& bar, const Ref<Container>& into) {
        // If the art is missing, the bar stays without a Display. If the bar has left its group in
        // the meantime, the art is dropped.
        if (!art || !bar->group) return;
        const auto display = make<Display>(art.get(), into.get());
        // Read when the art arrives, so a caller can still change hideWhenInactive after create
        // has returned. The art gets the same alpha at once, so a hidden bar does not show up
        // first.
        if (bar->get<ProgressBar>()->hideWhenInactive) display->alpha = 0;
        art->setAlpha(display->alpha);
        bar->add(display);
    };
    group->shellApi->loadFile(group->shellApi->assetPrefix() + artFile(options.asset),
                              {group, show, entity, Ref<Container>(container)});
    return entity;
}

} // namespace game::ProgressBarCreator
