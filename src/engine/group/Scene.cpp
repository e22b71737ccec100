/*
 * Builds a scene's overlay and cover next to its container, above it, and takes them down again.
 * init() needs a container that already has a parent, because both layers are added to that
 * parent.
 */
#include "engine/group/Scene.h"

#include "engine/ShellApi.h"
#include "game/util/ScreenEffects.h"

namespace engine {

Scene::~Scene() = default;

Ref<game::IslandEvents> Scene::events() const { return shellApi->islandEvents; }

void Scene::init(Container* place) {
    // The cover also marks that init() has run; a second call would stack another pair of layers.
    if (transitionContainer) return;
    if (!container) container = place;
    const Ref<Container> parent = container->parent();
    const auto layer = [&](const char* name) {
        Ref<Container> made = parent->add(make<Container>());
        made->setName(name);
        made->setTakesPointer(false);
        return made;
    };
    overlayContainer = layer("sceneOverlayContainer");
    transitionContainer = layer("transitionContainer");
    screenEffects = make<game::ScreenEffects>(transitionContainer, shellApi->viewportWidth, shellApi->viewportHeight);
    screenEffects->box()->setTakesPointer(false);
    // No argument is needed, as `container` has been set above.
    DisplayGroup::init();
    groupContainer->setTakesPointer(false);
}

void Scene::destroy() {
    // Each pointer is cleared before its layer is removed, so a repeated destroy() finds nothing
    // to do.
    for (Ref<Container>* layer : {&overlayContainer, &transitionContainer})
        if (Ref<Container> gone = std::exchange(*layer, nullptr)) gone->removeFromParent();
    DisplayGroup::destroy();
}

} // namespace engine
