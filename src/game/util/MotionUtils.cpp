/*
 * Turns movement orders into component state that the motion systems then act on. A path or a
 * pursuit first makes the entity steerable, then ends the order in progress, begins the new one on
 * the entity's Destination and fills in Navigation or TargetEntity. Callers attach their listeners
 * to the returned Destination, which is the same component from one order to the next. The
 * remaining helpers stop motion, add effects and colliders, and compute boxes for overlap tests.
 */
#include "game/util/MotionUtils.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Sleep.h"
#include "engine/group/OwningGroup.h"
#include "engine/systems/TweenSystem.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/components/motion/Navigation.h"
#include "game/components/motion/TargetEntity.h"
#include "game/data/scene/SceneData.h"
#include "game/systems/motion/DestinationSystem.h"
#include "game/systems/motion/MotionTargetSystem.h"
#include "game/systems/motion/NavigationSystem.h"
#include "game/systems/motion/StretchSquashSystem.h"
#include "game/systems/motion/TargetEntitySystem.h"
#include "game/systems/motion/WaveMotionSystem.h"
#include "game/util/EntityUtils.h"

namespace game::MotionUtils {

// --- orders

namespace {

void makeSteerable(const Ref<Entity>& entity) {
    entity->getOrAdd<Spatial>();
    entity->getOrAdd<Motion>();
    entity->getOrAdd<MotionControl>();
    entity->getOrAdd<MotionTarget>();
    // The SleepSystem wakes it for the order, unless someone else decides about its sleep.
    if (const Ref<Sleep> sleep = entity->get<Sleep>(); sleep && sleep->ignoreOffscreenSleep)
        EntityUtils::turnOffSleep(entity);
    runFor<NavigationSystem>(entity);
    runFor<TargetEntitySystem>(entity);
    runFor<DestinationSystem>(entity);
    runFor<MotionTargetSystem>(entity);
}

} // namespace

Ref<Destination> moveToTarget(const Ref<Entity>& entity, Point position, const Approach& options) {
    // A single point is a path of length one. lockControl is passed on explicitly because Walk
    // defaults to true where Approach defaults to false.
    return followPath(entity, {position},
                      {.lockControl = options.lockControl, .minTargetDelta = options.minTargetDelta});
}

Ref<Destination> followPath(const Ref<Entity>& entity, std::vector<Point> path, const Walk& options) {
    makeSteerable(entity);
    // Until the path starts the entity keeps its place, and does not set off for the point that was tapped.
    const Ref<MotionTarget> target = entity->get<MotionTarget>();
    target->setTarget({entity->get<Motion>()->x, entity->get<Motion>()->y});
    target->targetDelta = {};
    if (entity->has<TargetEntity>()) entity->get<TargetEntity>()->active = false;
    const Ref<Destination> order = entity->getOrAdd<Destination>();
    if (order->active()) {
        order->reset(); // A listener may issue another order.
        order->onInterrupted.dispatchInTurns(*entity);
        // The component is reused, so the listeners of the interrupted order must go, or they
        // would be called when the new one ends.
        order->onInterrupted.removeAll();
        order->onFinalReached.removeAll();
    }
    order->begin(Destination::Use::PATH, options.lockControl);

    Navigation* navigation = entity->getOrAdd<Navigation>();
    // Navigation may still hold an earlier walk, so its flags and index are reset before the new
    // points go in.
    navigation->active = navigation->activate = false;
    navigation->index = -1;
    navigation->setPath(std::move(path));
    navigation->loop = options.loop;
    if (options.minTargetDelta) navigation->minTargetDelta = *options.minTargetDelta;
    return order;
}

Ref<Destination> followEntity(const Ref<Entity>& entity, const Ref<Entity>& target, const Pursuit& options) {
    makeSteerable(entity);
    const Ref<Destination> order = entity->getOrAdd<Destination>();
    // Read this before begin() gives the order its new use, or the path's effect on TargetEntity
    // could no longer be recognised.
    const bool replacesPath = order->useType() == Destination::Use::PATH;
    if (order->active()) {
        order->reset();
        order->onFinalReached.removeAll();
        order->onInterrupted.dispatchInTurns(*entity);
        order->onInterrupted.removeAll();
    }
    order->begin(Destination::Use::TARGET, options.lockControl);

    // If no path came before, the active flag of an existing component stays as it was, even when
    // it is off.
    TargetEntity* follow = entity->getOrAdd<TargetEntity>();
    if (replacesPath) follow->active = true; // The path had switched it off.
    follow->target = target ? target->get<Spatial>() : nullptr;
    follow->applyCameraOffset = options.applyCameraOffset;
    if (options.minTargetDelta) follow->minTargetDelta = options.minTargetDelta;
    return order;
}

void followInputEntity(const Ref<Entity>& entity, const Ref<Entity>& inputEntity, bool applyCameraOffset) {
    TargetEntity* follow = entity->getOrAdd<TargetEntity>();
    follow->target = inputEntity->get<Spatial>();
    follow->applyCameraOffset = applyCameraOffset;
    // Unlike followEntity(), which keeps an earlier distance when none is given, this clears it.
    // No Destination is begun, and the active flag is left alone.
    follow->minTargetDelta = std::nullopt;
}

void zeroMotion(const Ref<Entity>& entity) { zeroMotion(*entity->get<Motion>()); }
void zeroMotion(const Ref<Entity>& entity, Motion::Axis axis) { entity->get<Motion>()->zeroMotion(axis); }

Ref<WaveMotion> addWaveMotion(const Ref<Entity>& entity, const WaveMotionData& wave) {
    const Ref<WaveMotion> motion = entity->getOrAdd<WaveMotion>();
    motion->add(wave);
    entity->getOrAdd<SpatialAddition>();
    runFor<WaveMotionSystem>(entity);
    return motion;
}

Ref<StretchSquash> addStretchSquash(const Ref<Entity>& entity, Group* group) {
    entity->getOrAdd<Tween>();
    entity->getOrAdd<SpatialOffset>();
    entity->getOrAdd<Spatial>();
    entity->getOrAdd<Edge>();
    if (group) {
        group->addSystem<StretchSquashSystem>();
        group->addSystem<TweenSystem>();
    }
    return entity->getOrAdd<StretchSquash>();
}

// --- colliders

void addColliders(const Ref<Entity>& entity, Group* group) {
    addColliders<CurrentHit, SceneCollider, PlatformCollider, BitmapCollider, WaterCollider, WallCollider>(entity,
                                                                                                           group);
}

void addSceneBounds(const Ref<Entity>& entity, Group* group) {
    const Ref<SceneData> scene = ShellApi::dataOfScene(group ? group : EntityUtils::getOwningGroup(entity).get());
    // Outside a scene nothing is added. A second call overwrites the box, so an entity that
    // changes scenes gets the new bounds.
    if (scene) entity->getOrAdd<MotionBounds>()->box = scene->bounds;
}

// --- boxes

bool checkOverlap(const Box& a, const Box& b, bool debugDraw) {
    const Rectangle own = a.placed(), other = b.placed();
    if (debugDraw && a.entity->has<Display>())
        if (const Ref<Container> layer = a.entity->get<Display>()->container) {
            // Clearing first means that only the last tested pair stays visible, and that other
            // drawing on this layer is lost.
            Drawing& drawing = layer->drawing().clear();
            drawing.beginFill(0x00FF00, 0.5).rectangle(own.x, own.y, own.width, own.height).endFill();
            drawing.beginFill(0xFF0000, 0.5).rectangle(other.x, other.y, other.width, other.height).endFill();
        }
    // Strict comparisons make boxes that merely touch count as apart: with x from 0 to 10 and from
    // 10 to 20, own.right() > other.left() is 10 > 10, which is false.
    return own.left() < other.right() && own.right() > other.left() && own.top() < other.bottom() &&
           own.bottom() > other.top();
}

Ref<Edge> boundsToEdge(const DisplayObject& display, double margin) {
    const Rectangle size = display.localBounds().box();
    // The margin goes on both sides: a 40 by 20 object with margin 5 gives 50 by 30, so the edge
    // starts at (-25, -15). Where the art lies relative to its origin is ignored.
    const double width = size.width + 2 * margin, height = size.height + 2 * margin;
    return make<Edge>(-width / 2, -height / 2, width, height);
}

} // namespace game::MotionUtils
