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

Ref<Container> Scene::artHolding(std::string_view) const {
    const Ref<Container> layer = hitContainer();
    return layer ? layer : groupContainer;
}

void Scene::openGroup(const Ref<DisplayGroup>& group) {
    group->container = overlayContainer;
    addChildGroup(group);
}

void Scene::lookAt(const Thing& thing) { SceneUtil::setCameraTarget(this, thing); }
void Scene::lookAt(Point position) { SceneUtil::setCameraPoint(this, position.x, position.y); }

} // namespace game
