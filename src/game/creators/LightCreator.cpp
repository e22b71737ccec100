/*
 * Sets up a darkness overlay for a group and attaches lights to entities. The overlay is an entity
 * found by `overlayId`; its LightOverlay component keeps the colour and opacity that
 * addSimpleLight copies before it hands over to addLight. addLight itself only adds components and
 * needs no overlay. shineThrough works on a layer's art alone and adds no component.
 */
#include "game/creators/LightCreator.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/group/Group.h"
#include "engine/util/DisplayUtils.h"
#include "game/data/scene/SceneData.h"
#include "game/systems/LightRangeSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Darkness.h"

namespace game::LightCreator {

namespace {

constexpr const char* overlayId = "lightOverlay";

// Gives notGiven when the scene or its camera limits are unknown.
double farEdgeOfScene(const Ref<Entity>& entity, bool horizontal) {
    const Ref<SceneData> scene = ShellApi::dataOfScene(EntityUtils::getOwningGroup(entity).get());
    if (!scene || !scene->cameraLimits) return notGiven;
    const Rectangle& limits = *scene->cameraLimits;
    return horizontal ? limits.right() : limits.bottom();
}

} // namespace

void setupLight(Group* group, Container* container, const OverlayOptions& options) {
    if (group->getEntityById(overlayId)) return;
    group->addSystem<LightSystem>();
    const Ref<Darkness> darkness =
        make<Darkness>(group->shellApi->viewport(), withAlpha(options.color, options.darkAlpha));
    container->addAt(darkness, 0);
    const Ref<Entity> overlay = EntityUtils::createSpatialEntity(group, darkness);
    overlay->get<Display>()->isStatic = true;
    overlay->add<Id>(overlayId);
    overlay->add<LightOverlay>(options.darkAlpha, options.color);
    if (options.range) group->addSystem<LightRangeSystem>();
}

void addLight(const Ref<Entity>& entity, LightOptions options) {
    // The doubling comes before either component is made, so Light and LightRange start from the
    // same values: a radius of 200 becomes 400, and an opacity of 0.9 becomes 1.8.
    if (options.range) options.radius *= 2, options.darkAlpha *= 2, options.lightAlpha *= 2;
    entity->add<Light>(options.radius, options.darkAlpha, options.lightAlpha, options.gradient, options.centerColor,
                       options.rimColor);
    if (!options.range) return;
    if (std::isnan(options.rangeMin)) options.rangeMin = 0;
    if (std::isnan(options.rangeMax)) options.rangeMax = farEdgeOfScene(entity, options.horizontal);
    entity->add<LightRange>(options.rangeMin, options.rangeMax, options.radius, options.darkAlpha, options.lightAlpha,
                            options.horizontal);
}

void addSimpleLight(const Ref<Entity>& entity, LightOptions options) {
    const Ref<Group> group = EntityUtils::getOwningGroup(entity);
    const Ref<Entity> overlayEntity = group ? group->getEntityById(overlayId) : nullptr;
    // Before setupLight has run, a fresh LightOverlay lends its default values and is not attached
    // to anything. A light made this way keeps those values when the overlay is added later.
    const Ref<LightOverlay> overlay = overlayEntity ? overlayEntity->get<LightOverlay>() : make<LightOverlay>();
    // This replaces what the caller gave for the rim. With a range, addLight then doubles the
    // copied opacity.
    options.darkAlpha = overlay->darkAlpha;
    options.rimColor = overlay->color;
    addLight(entity, options);
}

void shineThrough(const Ref<Entity>& lights, DisplayObject* veil) {
    Container* const art = lights->get<Display>()->object<Container>();
    // The tiles of a layer that was drawn once blend one by one, which skips the empty ones.
    if (art->childAt<Bitmap>(0))
        for (const Ref<DisplayObject>& tile : art->children()) tile->setBlend(Blend::Add);
    else art->setBlend(Blend::Add);
    // The art ends up in front of other things, so it must not take the pointer from them.
    art->setPointerEnabled(false);
    DisplayUtils::moveToOverUnder(art, veil);
}

} // namespace game::LightCreator
