/*
 * Assembles an entity that moves freely in a scene in two steps: createBody gives it motion,
 * colliders and systems, then attachArt gives it an Edge and a Display. With a display object at
 * hand both steps run at once. With a path, the body joins the group with its motion paused, and a
 * callback attaches the art once it has loaded. Boxes and circles first adjust the Prop, then pass
 * through the same create functions, and finally gain the hit that lets them be pushed.
 */
#include "game/creators/motion/SceneObjectCreator.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/group/Group.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "game/components/hit/colliders.h"
#include "game/components/hit/hits.h"
#include "game/components/motion/Mass.h"
#include "game/systems/hit/PlatformHitSystem.h"
#include "game/systems/motion/BoundsCheckSystem.h"
#include "game/systems/motion/EdgeSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/systems/motion/SceneObjectMotionSystem.h"
#include "game/util/MotionUtils.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"
#include "platform/files/places.h"

namespace game::SceneObjectCreator {

namespace {

Ref<Motion> fallingMotion() {
    Ref<Motion> motion = make<Motion>();
    motion->acceleration.y = MotionUtils::GRAVITY;
    motion->maxVelocity = {1000, 1000};
    motion->restVelocity = 100;
    return motion;
}

Ref<Entity> createBody(Group* group, const Prop& prop) {
    const Ref<Entity> entity = make<Entity>();
    Spatial* spatial = entity->add<Spatial>();
    if (prop.position) spatial->setPosition(*prop.position);
    entity->add(prop.motion ? prop.motion : fallingMotion());
    entity->add(prop.sceneObjectMotion ? prop.sceneObjectMotion : make<SceneObjectMotion>());
    if (!std::isnan(prop.mass)) entity->add<Mass>(prop.mass);
    // Custom colliders replace the default pair, and prop.rebound then has no effect. Otherwise
    // the bounce is the negated restitution: a rebound of 0.5 is stored as -0.5.
    if (prop.colliders) prop.colliders(*entity);
    else {
        entity->add<PlatformReboundCollider>()->bounce = std::isnan(prop.rebound) ? -0.7 : -prop.rebound;
        entity->add<SceneCollider>();
    }
    // prop.colliders may have added these two already, in which case its components are kept.
    entity->getOrAdd<BitmapCollider>();
    entity->getOrAdd<CurrentHit>();
    if (prop.bounds) entity->add<MotionBounds>(*prop.bounds);

    group->addEntity(entity);
    group->addSystem<EdgeSystem>();
    group->addSystem<MotionSystem>();
    group->addSystem<BoundsCheckSystem>(); // It must run first, since it records the side reached.
    // The condition is the same as in attachArt, which adds the Platform that this system handles.
    if (prop.addPlatform.value_or(false)) group->addSystem<PlatformHitSystem>();
    group->addSystem<SceneObjectMotionSystem>();
    group->addSystem<PositionSmoothingSystem>();
    group->addSystem<RenderSystem>();
    return entity;
}

void attachArt(const Ref<Entity>& entity, DisplayObject* art, Container* container, const Prop& prop) {
    Edge* edge = entity->add(MotionUtils::boundsToEdge(*art, -2));
    edge->setScaleX(art->scaleX());
    edge->setScaleY(art->scaleY());
    // The platform straddles the top edge of the object. For a box with left -40, top -30 and
    // width 80 it is {-52, -45, 104, 30}: 12 wider on each side, and reaching from -45 to -15.
    if (const Rectangle& box = edge->rectangle; prop.addPlatform.value_or(false))
        entity->add<hit::Platform>()->hitRect = Rectangle{box.left() - PLATFORM_BUFFER, box.top() - PLATFORM_HEIGHT / 2,
                                                          box.width + 2 * PLATFORM_BUFFER, PLATFORM_HEIGHT};
    entity->add<Display>(art, container); // The Display sets the position unless one was given.
}

// Fills in what the caller left out, so an explicit rebound, an own SceneObjectMotion or
// addPlatform = false survives. Pushing is switched on regardless of the caller.
Prop sliding(Prop prop) {
    if (!prop.sceneObjectMotion) {
        prop.sceneObjectMotion = make<SceneObjectMotion>(false, 500);
        prop.sceneObjectMotion->edgeReboundFactor = 0; // It would shake between its pusher and its bounds.
    }
    if (std::isnan(prop.rebound)) prop.rebound = 0;
    prop.addPlatform = prop.addPlatform.value_or(true);
    prop.triggerPush = true;
    return prop;
}

// Overrides even an explicit addPlatform = true, but leaves triggerPush as the caller set it.
Prop rolling(Prop prop) {
    prop.addPlatform = false;
    return prop;
}

template <class Art> Ref<Entity> createPushable(const Art& art, Group* group, Prop prop) {
    // This must be read first, because prop is moved away in the next call.
    const bool triggerPush = prop.triggerPush;
    const Ref<Entity> entity = create(art, group, std::move(prop));
    entity->add<hit::SceneObjectHit>(true, triggerPush);
    return entity;
}

// Relies on the BitmapCollider from createBody. The Edge that it refers to may arrive later, when
// the art comes from a file.
Ref<Entity> stoppedByWalls(const Ref<Entity>& box) {
    box->get<BitmapCollider>()->useEdge = true;
    return box;
}

} // namespace

Ref<Entity> create(DisplayObject* art, Group* group, Prop prop) {
    const Ref<Entity> entity = createBody(group, prop);
    // Null art becomes an empty clip, so the entity still gets its Edge and Display.
    attachArt(entity, art ? Ref<DisplayObject>(art) : make<Clip>(), nullptr, prop);
    return entity;
}

Ref<Entity> create(const std::string& path, Group* group, Prop prop) {
    const auto loaded = [](Ref<DisplayObject> art, const Ref<Entity>& entity, const Prop& prop, bool pause) {
        if (!entity->group) return; // The entity was removed while its art loaded.
        attachArt(entity, art ? art : make<Clip>(), prop.container, prop);
        // The Edge is in place by now, so motion may resume. This restores the earlier value
        // rather than false: a Motion that the caller supplied paused stays paused.
        entity->get<Motion>()->pause = pause;
        if (prop.onLoaded) prop.onLoaded(*entity);
    };
    const Ref<Entity> entity = createBody(group, prop);
    // Without its Edge it would fall through the floor.
    const bool pause = std::exchange(entity->get<Motion>()->pause, true);
    group->shellApi->loadFile(group->shellApi->assetPrefix() + artFile(path),
                              {group, loaded, entity, std::move(prop), pause});
    return entity;
}

Ref<Entity> createBox(DisplayObject* art, Group* group, Prop prop) {
    return stoppedByWalls(createPushable(art, group, sliding(std::move(prop))));
}
Ref<Entity> createBox(const std::string& path, Group* group, Prop prop) {
    return stoppedByWalls(createPushable(path, group, sliding(std::move(prop))));
}

Ref<Entity> createCircle(DisplayObject* art, Group* group, Prop prop) {
    return createPushable(art, group, rolling(std::move(prop)));
}
Ref<Entity> createCircle(const std::string& path, Group* group, Prop prop) {
    return createPushable(path, group, rolling(std::move(prop)));
}

} // namespace game::SceneObjectCreator
