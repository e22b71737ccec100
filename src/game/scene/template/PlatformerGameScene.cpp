/*
 * Builds the groups and systems of a side-view scene on top of those of GameScene. The groups may
 * have to wait for the ad manager, which can take over and call buildGroups() later.
 */
#include "game/scene/template/PlatformerGameScene.h"

#include "engine/ShellApi.h"
#include "engine/util/PlatformUtils.h"
#include "game/data/ads/IAdManager.h"
#include "game/group/CharacterGroup.h"
#include "game/managers/SceneManager.h"
#include "game/systems/TimerSystem.h"
#include "game/systems/motion/DestinationSystem.h"
#include "game/systems/ui/NavigationArrowSystem.h"
#include "game/systems/ui/TextDisplaySystem.h"
#include "game/ui/hud/SceneUIGroup.h"

namespace game {

void PlatformerGameScene::addGroups() {
    if (const Ref<IAdManager> ads = shellApi->getManager<IAdManager>()) {
        ads->prepSceneForAds(*this);
        // On true the callback is left to continue the setup. Going on here as well would build
        // the groups twice.
        if (ads->checkAdScene(*this, {this, &PlatformerGameScene::buildGroups})) return;
    }
    buildGroups();
}

// The base class goes first, and only then is the CharacterGroup looked up. The jump indicator
// needs that group, a UI layer and a touch device; the user interface is added in any case.
void PlatformerGameScene::buildGroups() {
    GameScene::addGroups();
    if (const Ref<CharacterGroup> characters = CharacterGroup::of(*this);
        characters && uiLayer && PlatformUtils::onTouchDevice())
        characters->addJumpTargetIndicator(uiLayer);
    addUI(uiLayer);
}

void PlatformerGameScene::addBaseSystems() {
    GameScene::addBaseSystems();
    addSystem<DestinationSystem>();
    addSystem<TextDisplaySystem>();
    addSystem<NavigationArrowSystem>(SystemPriorities::update);
    addSystem<TimerSystem>();
}

void PlatformerGameScene::addUI(Container* cameraLayer) {
    addChildGroup(make<SceneUIGroup>(overlayContainer, cameraLayer));
}

} // namespace game
