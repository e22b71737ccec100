#include "game/scene/Scene.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/util/GroupUtils.h"
#include "engine/util/ScreenEffects.h"
#include "game/util/SceneUtil.h"

namespace game {

Scene::~Scene() { removeLayers(); }

Ref<IslandEvents> Scene::events() const { return shellApi->islandEvents; }

void Scene::init(Container* parentContainer) {
    if (transitionContainer) return;
    if (groupPrefix.empty()) groupPrefix = GroupUtils::generateGroupPrefixFromClassPath(*this);
    if (!container) container = parentContainer;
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
    DisplayGroup::init();
    groupContainer->setPointerEnabled(false);
}

void Scene::destroy() {
    removeLayers();
    DisplayGroup::destroy();
}

void Scene::removeLayers() {
    for (Ref<Container>* layer : {&overlayContainer, &transitionContainer})
        if (Ref<Container> gone = std::exchange(*layer, nullptr)) gone->removeFromParent();
}

Ref<Container> Scene::hitContainer() const {
    for (const char* layer : {"interactive", "hits"})
        if (const Ref<Entity> entity = getEntityById(layer)) return entity->get<Display>()->object<Container>();
    return nullptr;
}

Thing Scene::clip(std::string_view name) {
    const Ref<Container> layer = hitContainer();
    return game::clip(this, layer ? layer : groupContainer, name);
}

void Scene::remove(const Thing& thing) {
    if (thing) removeEntity(thing);
}

bool Scene::stored(const std::string& event) const { return shellApi->checkEvent(event); }
void Scene::store(const std::string& event) { shellApi->triggerEvent(event, true); }

Scene::EventSignal& Scene::signalFor(const std::string& event) {
    shellApi->eventTriggered().add(this, &Scene::eventTriggered);
    return eventSignals_[event];
}

void Scene::eventTriggered(const std::string& event, bool, bool, const std::string& removedEvent) {
    if (const auto found = eventSignals_.find(event); found != eventSignals_.end())
        found->second.dispatch(event, removedEvent);
}

bool Scene::has(const std::string& item) const { return shellApi->checkHasItem(item); }
Done Scene::give(const std::string& item) {
    return shellApi->getItem(item) ? shellApi->showItem(item) : Done::already();
}
void Scene::take(const std::string& item) { shellApi->removeItem(item); }

void Scene::lockInput(bool lock) { SceneUtil::lockInput(this, lock); }
void Scene::lookAt(const Thing& thing) { SceneUtil::setCameraTarget(this, thing); }
void Scene::lookAt(Point position) { SceneUtil::setCameraPoint(this, position.x, position.y); }

Done Scene::wait(double seconds) {
    const Done done;
    SceneUtil::delay(this, seconds, done.finisher());
    return done;
}

} // namespace game
