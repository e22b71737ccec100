/*
 * Builds entities around display objects and changes the components that place, show, link and
 * wake them. Each creation function builds on a simpler one, from a bare display to a position, a
 * motion and at last a timeline. Many of the other helpers look for a component first and do
 * nothing without it. Sleep is the state that several of them share: linking, following and waking
 * write the entity's own flags or its Sleep component, so the order of those steps matters.
 */
#include "game/util/EntityUtils.h"

#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/components/Motion.h"
#include "engine/components/Parent.h"
#include "engine/components/Sleep.h"
#include "engine/components/TargetSpatial.h"
#include "engine/group/DisplayGroup.h"
#include "engine/group/OwningGroup.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "engine/util/GeomUtils.h"
#include "game/components/hit/EmitterCollider.h"
#include "game/components/hit/HitAudio.h"
#include "game/components/motion/FollowTarget.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/components/timeline/TimelineClip.h"
#include "game/components/ui/Button.h"
#include "game/data/TimedEvent.h"
#include "game/systems/TimerSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/util/InteractionCreator.h"
#include "game/util/TimelineUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

#include <cmath>

namespace game::EntityUtils {

// --- creation

Ref<Entity> createDisplayEntity(Group* group, DisplayObject* object, Container* container) {
    // Without an object an empty clip stands in, so the display has something to hold.
    const Ref<DisplayObject> art = object ? Ref<DisplayObject>(object) : make<Clip>();
    Ref<Entity> entity = make<Entity>();
    Display* display = entity->add<Display>(art.get(), container);
    if (!container) display->setContainer(); // The object keeps its current parent.
    if (group) {
        group->addSystem<RenderSystem>();
        group->addEntity(entity);
    }
    return entity;
}

Ref<Entity> createSpatialEntity(Group* group, DisplayObject* object, Container* container) {
    Ref<Entity> entity = createDisplayEntity(group, object, container);
    Ref<Spatial> spatial = make<Spatial>();
    if (object) syncSpatial(*spatial, *object);
    // The entity may already be in the group, so the component is added only when it holds the
    // object's values.
    entity->add(spatial);
    return entity;
}

Ref<Entity> createMovingEntity(Group* group, DisplayObject* object, Container* container) {
    Ref<Entity> entity = createSpatialEntity(group, object, container);
    entity->add<Motion>();
    if (group) {
        group->addSystem<MotionSystem>();
        group->addSystem<PositionSmoothingSystem>();
    }
    return entity;
}

Ref<Entity> createMovingTimelineEntity(Group* group, Clip* clip, Container* container, bool play, int frameRate) {
    Ref<Entity> entity = createMovingEntity(group, clip, container);
    // The clip is read back from the display because the argument may be null, in which case an
    // empty clip has replaced it.
    return TimelineUtils::convertClip(entity->get<Display>()->object<Clip>(),
                                      {.group = group, .entity = entity, .play = play, .frameRate = frameRate});
}

// --- display

Ref<Display> getDisplay(const Ref<Entity>& entity) { return entity->get<Display>(); }

Container* getDisplayObject(const Ref<Entity>& entity) {
    return entity->has<Display>() ? entity->get<Display>()->object<Container>() : nullptr;
}

void visible(const Ref<Entity>& entity, bool show, bool alsoObject) {
    if (!entity->has<Display>()) return;
    Ref<Display> display = entity->get<Display>();
    display->visible = show;
    if (alsoObject && display->displayObject) display->displayObject->setVisible(show);
}

static void showLoaded(const Content& file, Weak<Entity>& entity, Ref<Container>& container, bool disableMouse) {
    // The entity may be gone by the time the file arrives, since the load holds it only weakly.
    if (!entity) return;
    Ref<Clip> art = file;
    // A file that yields no clip leaves the entity with an empty one, so the steps below need no
    // null test.
    if (!art) art = make<Clip>();
    Display* display = entity->getOrAdd<Display>();
    display->displayObject = art; // A previous object stays in the display tree.
    display->refresh(nullptr, container ? container : display->container);
    // The entity's placement wins over the one stored in the art.
    if (entity->has<Spatial>()) syncFromSpatial(*entity->get<Spatial>(), *art);
    if (disableMouse) display->disableMouse();
}

Done loadAndSetToDisplay(const Ref<Entity>& entity, const std::string& path, DisplayGroup* group, Container* container,
                         bool disableMouse) {
    const auto loaded = [](const Content& file, Weak<Entity>& entity, Ref<Container>& container, bool& disableMouse,
                           Done& done) {
        showLoaded(file, entity, container, disableMouse);
        // This is reached even when the entity is gone or the art is empty, so whoever waits for
        // the load is released.
        done.finish();
    };
    const Done done;
    group->loadFile(path, {group, loaded, Weak<Entity>(entity), container, disableMouse, done}, Url::Absolute);
    return done;
}

void replaceDisplayObject(const Ref<Entity>& entity, DisplayObject* object) {
    Ref<Display> display = entity->get<Display>();
    display->refresh(object, display->container);
    // The timeline must point at the new object too. One that is not a Clip leaves it null.
    if (entity->has<TimelineClip>()) entity->get<TimelineClip>()->mc = dynamic_cast<Clip*>(object);
    if (entity->has<Button>()) entity->get<Button>()->invalidate();
    InteractionCreator::refresh(entity);
}

Ref<Interaction> onPress(const Ref<Entity>& entity, Callback<Entity&> callback, bool once) {
    Ref<Interaction> interaction = InteractionCreator::hearing(entity, InputKind::Down);
    // When there is nothing to listen on, the callback is dropped and the caller learns of it by
    // the null.
    if (!interaction) return nullptr;
    if (once) interaction->down.addOnce(std::move(callback));
    else interaction->down.add(std::move(callback));
    return interaction;
}

void syncSpatial(Spatial& spatial, const DisplayObject& object) {
    spatial.x = object.x();
    spatial.y = object.y();
    spatial.rotation = object.rotation();
    spatial.scaleX = object.scaleX();
    spatial.scaleY = object.scaleY();
}

void syncFromSpatial(const Spatial& spatial, DisplayObject& object) { // The setters ignore NaN.
    object.setX(spatial.x);
    object.setY(spatial.y);
    object.setRotation(spatial.rotation);
    object.setScaleX(spatial.scaleX);
    object.setScaleY(spatial.scaleY);
}

// --- position

void position(const Ref<Entity>& entity, double x, double y) {
    // Truncation goes towards zero: 10.9 becomes 10 and -10.9 becomes -10.
    if (entity->has<Spatial>()) entity->get<Spatial>()->setPosition({std::trunc(x), std::trunc(y)});
}

std::optional<Point> getPosition(const Ref<Entity>& entity) {
    // A null entity is accepted here and gives no position.
    if (!entity || !entity->has<Spatial>()) return std::nullopt;
    return entity->get<Spatial>()->position();
}

Ref<Spatial> positionByEntity(const Ref<Entity>& entity, const Ref<Entity>& target, bool matchScale,
                              bool matchRotation) {
    if (!entity->has<Spatial>() || !target->has<Spatial>()) return nullptr;
    Ref<Spatial> own = entity->get<Spatial>(), other = target->get<Spatial>();
    own->setPosition(other->position());
    if (matchRotation) own->rotation = other->rotation;
    // Going through setScale resizes the edge together with the entity.
    if (matchScale) setScale(entity, other->scale());
    return own;
}

double distanceBetween(const Ref<Entity>& a, const Ref<Entity>& b) {
    // A missing position gives notGiven instead of 0, which would mean that the two coincide.
    if (!a->has<Spatial>() || !b->has<Spatial>()) return notGiven;
    return GeomUtils::distPoint(a->get<Spatial>()->position(), b->get<Spatial>()->position());
}

void setScale(const Ref<Entity>& entity, double scale) {
    setScaleFromComponents(entity->get<Edge>(), entity->get<Spatial>(), scale);
}

void setScaleFromComponents(Edge* edge, Spatial* spatial, double scale) {
    if (!spatial) return;
    // The ratio needs the old scale, so the box is resized before the new one is stored. From
    // scale 0.5 to 1 the ratio is 2, and a box at (-10, -20) of 20 by 40 becomes one at (-20, -40)
    // of 40 by 80. A scale of 0 gives no ratio, so the box then stays as it is.
    if (edge && spatial->scale() != 0) {
        const double by = scale / spatial->scale();
        Rectangle& box = edge->rectangle;
        box = {box.x * by, box.y * by, box.width * by, box.height * by};
    }
    spatial->setScale(scale);
}

void addTimer(const Ref<Entity>& entity, const Ref<TimedEvent>& event) {
    entity->getOrAdd<game::Timer>()->addTimedEvent(event);
    runFor<TimerSystem>(entity);
}

void freeze(const Ref<Entity>& entity, bool freeze) {
    if (entity->has<Motion>()) entity->get<Motion>()->pause = freeze;
}

// --- sleep

bool canSleep(const Ref<Entity>& entity) {
    // One Sleep anywhere up the chain of parents is enough, because sleep is passed down to the
    // children.
    if (entity->has<Sleep>()) return true;
    Ref<Entity> parent = getParent(entity);
    return parent && canSleep(parent);
}

Ref<Sleep> setSleep(const Ref<Entity>& entity, bool sleeping) {
    Sleep* sleep = entity->getOrAdd<Sleep>();
    // Both flags take the same value: putting an entity to sleep also takes it out of the
    // offscreen check, and waking it here hands it back to that check. To keep it awake
    // regardless, turnOffSleep sets them to opposite values.
    sleep->sleeping = sleep->ignoreOffscreenSleep = sleeping;
    entity->ignoreGroupPause = sleeping;
    return sleep;
}

// The SleepSystem passes only changes on to the children, so whoever wakes an entity directly must wake them too.
static void wakeWithChildren(Entity& entity) {
    entity.sleeping = entity.paused = false;
    if (!entity.has<Children>()) return;
    // A child with its own Sleep is left alone, and so is everything below it.
    for (const Ref<Entity>& child : entity.get<Children>()->children)
        if (!child->has<Sleep>()) wakeWithChildren(*child);
}

void turnOffSleep(const Ref<Entity>& entity) {
    wakeWithChildren(*entity);
    Sleep* sleep = entity->getOrAdd<Sleep>();
    sleep->sleeping = false;
    sleep->ignoreOffscreenSleep = true;
}

// --- hierarchy

void addParentChild(const Ref<Entity>& child, const Ref<Entity>& parent, bool addToParentGroup) {
    auto& siblings = parent->getOrAdd<Children>()->children;
    // An existing link ends the call here, so neither the sleep flags nor the group are touched
    // again.
    if (std::find(siblings.begin(), siblings.end(), child) != siblings.end()) return;
    Parent* link = child->getOrAdd<Parent>();
    // The child leaves its former parent's list first, so that it does not stand in two lists at
    // once.
    if (Entity* before = link->parent; before && before->has<Children>())
        std::erase(before->get<Children>()->children, child);
    link->parent = parent;
    siblings.push_back(child);
    // A child without its own Sleep starts in its parent's state, since later only changes are
    // passed on. One with its own Sleep keeps what it has.
    if (!child->has<Sleep>()) {
        child->sleeping = parent->sleeping;
        child->paused = parent->paused;
        child->ignoreGroupPause = parent->ignoreGroupPause;
    }
    child->managedSleep = true;
    if (addToParentGroup) getOwningGroup(parent)->addEntity(child);
}

// --- following

Ref<FollowTarget> followTarget(const Ref<Entity>& entity, const Ref<Entity>& target, const Following& options) {
    if (!target->has<Spatial>()) {
        trace("Error :: followTarget : target entity must have a Spatial component.");
        return nullptr;
    }
    entity->getOrAdd<Spatial>();
    FollowTarget* follow = entity->getOrAdd<FollowTarget>();
    follow->target = target->get<Spatial>();
    follow->rate = options.rate;
    // On an entity that already follows something, leaving out the offset keeps the earlier one.
    if (options.offset) follow->offset = options.offset;
    follow->applyCameraOffset = options.applyCameraOffset;
    follow->x = options.x, follow->y = options.y, follow->rotation = options.rotation;
    follow->scaleX = follow->scaleY = options.scale;
    // This records whether following is what keeps the entity awake, so it must come before
    // turnOffSleep, which sets the very flag it reads. On a second call that flag is already true
    // and the test gives false, but the |= preserves the true from the first call.
    follow->keepsAwake |= !entity->has<Sleep>() || !entity->get<Sleep>()->ignoreOffscreenSleep;
    turnOffSleep(entity);
    runFor<FollowTargetSystem>(entity);
    return follow;
}

void stopFollowTarget(const Ref<Entity>& entity) {
    const Ref<FollowTarget> follow = entity->remove<FollowTarget>();
    // Offscreen sleep is restored only if following had switched it off. An entity that ignored it
    // beforehand goes on doing so.
    if (follow && follow->keepsAwake && entity->has<Sleep>()) entity->get<Sleep>()->ignoreOffscreenSleep = false;
}

Ref<TargetSpatial> createTargetSpatial(const Ref<Entity>& entity) {
    return entity->has<Spatial>() ? make<TargetSpatial>(entity->get<Spatial>().get()) : nullptr;
}

// --- interaction and hits

void lockSceneInteraction(const Ref<Entity>& entity, bool lock) {
    // Both components must be present, as neither is tested for.
    entity->get<SceneInteraction>()->disabled = entity->get<Interaction>()->lock = lock;
    if (!entity->has<Children>()) return;
    // Only direct children are visited; the marker is taken from them on locking and given to them
    // on unlocking.
    for (const Ref<Entity>& child : entity->get<Children>()->children)
        if (lock) child->remove<ToolTipActive>();
        else child->getOrAdd<ToolTipActive>();
}

void removeInteraction(const Ref<Entity>& entity) {
    entity->remove<SceneInteraction>();
    entity->remove<Interaction>();
    // The test also covers an entity without a Display, for which the object is null.
    if (getDisplayObject(entity)) entity->get<Display>()->disableMouse();
    ToolTipCreator::removeFromEntity(entity);
}

void playAudioAction(HitAudio* collider, const HitAudioData* hit, std::string_view action) {
    if (!collider || !hit || !hit->currentActions[action]) return;
    // The sound data is set before the request, so that the request finds the data of this action.
    collider->soundData = hit->currentActions[action];
    collider->request(action);
}

void playEmitterAction(EmitterCollider* collider, const EmitterHitData* hit, std::string_view action) {
    if (collider && hit && hit->impactClass) collider->setEmitterData(hit, action);
}

} // namespace game::EntityUtils
