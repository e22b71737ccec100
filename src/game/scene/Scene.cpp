/*
 * Sets up the layers of a scene, points its camera, and hands out scoped locks on input, avatar,
 * approaches and camera. `init` has to run before anything that uses the layers or the fades.
 * Locks may overlap and end in any order: the avatar and the approaches each have a counter, and
 * the camera has the list `cameraTargets_`. While that list isn't empty, its first entry is what
 * the camera returns to after the last lock, and its last entry is what it shows.
 */
#include "game/scene/Scene.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/util/GroupUtils.h"
#include "engine/util/ScreenEffects.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/group/CameraGroup.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/base/trace.h"
#include "platform/display/LayerStack.h"

namespace game {

Scene::~Scene() { removeLayers(); }

Ref<IslandEvents> Scene::events() const { return shellApi->islandEvents; }

void Scene::init(Container* parentContainer) {
    // This layer also serves as the sign that `init` has run, so a second call does nothing.
    if (transitionContainer) return;
    if (groupPrefix.empty()) groupPrefix = GroupUtils::generateGroupPrefixFromClassPath(*this);
    if (!container) container = parentContainer;
    // The two layers become siblings of the container, not children. They don't move with it, and
    // don't go with it either, which is why `removeLayers` has to take them off.
    const Ref<Container> parent = container->parent();
    const auto layer = [&](const char* name) {
        Ref<Container> made = parent->add(make<Container>());
        made->setName(name);
        made->setPointerEnabled(false);
        return made;
    };
    overlayContainer = layer("sceneOverlayContainer");
    transitionContainer = layer("transitionContainer");
    screenEffects = make<ScreenEffects>(transitionContainer, shellApi->viewportWidth, shellApi->viewportHeight);
    screenEffects->box()->setPointerEnabled(false);
    groupContainer = container->add(make<LayerStack>());
    groupContainer->setName("groupContainer");
    DisplayGroup::init();
    groupContainer->setPointerEnabled(false);
}

void Scene::destroy() {
    removeLayers();
    DisplayGroup::destroy();
}

// Runs from both `destroy` and the destructor. Each field is emptied as its layer is taken, so the
// second run finds nothing to do.
void Scene::removeLayers() {
    for (Ref<Container>* layer : {&overlayContainer, &transitionContainer})
        if (Ref<Container> gone = std::exchange(*layer, nullptr)) gone->removeFromParent();
}

// "interactive" wins if a scene has both; null means that it has neither.
Ref<Container> Scene::hitContainer() const {
    for (const char* layer : {"interactive", "hits"})
        if (const Ref<Entity> entity = getEntityById(layer)) return entity->get<Display>()->object<Container>();
    return nullptr;
}

Ref<Container> Scene::artHolding(std::string_view) const {
    const Ref<Container> layer = hitContainer();
    return layer ? layer : groupContainer;
}

void Scene::openGroup(const Ref<DisplayGroup>& group) {
    group->container = overlayContainer;
    addChildGroup(group);
}

Done Scene::fadeOut(double seconds) { return screenEffects->fadeToBlack(seconds); }
Done Scene::fadeIn(double seconds) { return screenEffects->fadeFromBlack(seconds); }

Character Scene::speaker(const std::string& id, const Place& place) {
    return {TalkingEntityUtils::createTalkingEntity(*this, hitContainer().get(), place, id), id};
}

// During a camera lock, only the first entry changes: the camera stays on the locked target, and
// turns to this thing when the last lock ends.
void Scene::lookAt(const Thing& thing) {
    if (cameraTargets_.empty()) SceneUtil::setCameraTarget(this, thing);
    else if (thing && thing->has<Spatial>()) cameraTargets_.front() = thing->get<Spatial>();
}
void Scene::lookAt(Point place) {
    if (cameraTargets_.empty()) SceneUtil::setCameraPoint(this, place.x, place.y);
    else cameraTargets_.front() = make<Spatial>(place.x, place.y);
}

// --- scoped locks

ScopedLock Scene::lockControls() { return blockInput() + lockAvatar(); }

// Only the first lock acts on the player, and only the last release frees him. With two locks the
// count goes 1, 2, 1, 0, and he stays locked until the 0.
ScopedLock Scene::lockAvatar() {
    if (avatarLocks_++ == 0 && shellApi->player) CharUtils::lockControls(shellApi->player);
    return ScopedLock({this, &Scene::releaseAvatar});
}

void Scene::releaseAvatar() {
    if (--avatarLocks_ == 0 && shellApi->player) CharUtils::lockControls(shellApi->player, false, false);
}

ScopedLock Scene::blockApproaches() {
    ++approachBlocks_;
    return ScopedLock({this, &Scene::releaseApproaches});
}

ScopedLock Scene::lockCamera(const Thing& target) {
    if (target && target->has<Spatial>()) return holdCamera(target);
    warning("the camera cannot follow \"{}\"", target.name());
    return {};
}

ScopedLock Scene::lockCamera(Point place) {
    // A bare entity with nothing but a position lets a fixed point be held in the same way as a
    // thing.
    const auto spot = make<Entity>();
    spot->add<Spatial>(place.x, place.y);
    return holdCamera(spot);
}

ScopedLock Scene::holdCamera(const Ref<Entity>& target) {
    const Ref<CameraGroup> view = getGroup<CameraGroup>(CameraGroup::GROUP_ID);
    if (!view) return {};
    // The first lock notes what the camera showed before. With the player in view, locks on A and
    // then B give player, A, B.
    if (cameraTargets_.empty()) cameraTargets_.push_back(view->target());
    cameraTargets_.push_back(target->get<Spatial>());
    SceneUtil::setCameraTarget(this, target);
    return ScopedLock({this, &Scene::releaseCamera, cameraTargets_.back()});
}

void Scene::releaseCamera(const Ref<Spatial>& target) {
    // Starts after the first entry, which must survive even if a lock holds the same target.
    // Releasing A from player, A, B leaves the camera on B; releasing B then returns it to the
    // player.
    cameraTargets_.erase(std::find(cameraTargets_.begin() + 1, cameraTargets_.end(), target));
    if (const Ref<CameraGroup> view = getGroup<CameraGroup>(CameraGroup::GROUP_ID))
        view->setTarget(cameraTargets_.back());
    // Once only the first entry is left, the list is emptied, so that `lookAt` moves the camera
    // directly again and the next lock notes a fresh target.
    if (cameraTargets_.size() == 1) cameraTargets_.clear();
}

// Null for an empty thing, and also for one whose owning group is not a `Scene`.
Ref<Scene> sceneOf(const Thing& thing) {
    return thing ? dynamic_cast<Scene*>(EntityUtils::getOwningGroup(thing).get()) : nullptr;
}

} // namespace game
