#include "game/managers/SceneManager.h"

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "engine/group/Scene.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/ScreenManager.h"
#include "engine/managers/SoundManager.h"
#include "engine/systems/CameraSystem.h"
#include "engine/systems/PerformanceMonitorSystem.h"
#include "game/data/game/GameData.h"
#include "game/data/scene/SceneData.h"
#include "game/managers/ProfileManager.h"
#include "game/util/ScreenEffects.h"
#include "platform/base/loop.h"

#include <cmath>

namespace game {

void SceneManager::setGameData(Ref<GameData> data) {
    if (!gameData_) gameData_ = std::move(data);
}

void SceneManager::loadScene(const SceneTarget& scene, Arrival arrival) {
    asked_ = {scene, arrival.x, arrival.y, arrival.direction};
    if (!std::isnan(arrival.fadeIn)) fadeIn_ = arrival.fadeIn;
    if (!std::isnan(arrival.fadeOut)) fadeOut_ = arrival.fadeOut;
    if (const Ref<ProfileData> player = shellApi->getManager<ProfileManager>()->active()) {
        player->lastX = arrival.x;
        player->lastY = arrival.y;
        player->lastDirection = arrival.direction;
    }
    if (leaving_) return;
    if (!scene_) return next();
    leaving_ = true;
    giveUp();
    fadeOutScene().then(this, &SceneManager::removeScene);
}

void SceneManager::reloadScene() {
    if (scene_) loadScene(&scene_->exactClass());
}

void SceneManager::giveUp() {
    if (!scene_ || scene_->isReady()) return;
    scene_->end();
    scene_->stories.end();
}

// --- the old scene

Done SceneManager::fadeOutScene() {
    return scene_ && scene_->isReady() ? scene_->screenEffects->fadeToBlack(fadeOut_) : Done::already();
}

void SceneManager::removeScene() {
    if (!scene_) return;
    leaving_ = true;
    rememberScene();
    shellApi->clearFileCache();
    scene_->removed.addOnce(this, &SceneManager::sceneRemoved);
    scene_->remove();
}

void SceneManager::rememberScene() {
    if (!scene_->isReady() || !scene_->sceneData || !scene_->sceneData->saveLocation) return;
    Point place{entry_->x, entry_->y};
    if (const Ref<Entity> player = shellApi->player) place = player->get<Spatial>()->position();
    previousScene = qualifiedName(scene_->exactClass());
    previousSceneX = std::trunc(place.x);
    previousSceneY = std::trunc(place.y);
    previousSceneDirection = entry_->direction;
}

void SceneManager::sceneRemoved() {
    scene_ = nullptr;
    shellApi->camera = nullptr;
    shellApi->inputEntity = shellApi->player = nullptr;
    cameraContainer_->removeFromParent();
    later({this, &SceneManager::next}); // when all that it held has gone
}

// --- the next one

void SceneManager::next() {
    if (std::exchange(leaving_, false)) {
        shellApi->groupManager()->removeAll();
        if (const Ref<SoundManager> sounds = shellApi->getManager<SoundManager>()) sounds->clearSoundCache();
    }
    if (!asked_) return;
    entry_ = std::exchange(asked_, std::nullopt);
    createScene(entry_->scene);
}

void SceneManager::createScene(const SceneTarget& target) {
    scene_ = target.scene();
    shellApi->groupManager()->add(scene_);
    shellApi->groupManager()->defaultGroup = scene_;
    scene_->ready.addOnce(this, &SceneManager::sceneReady);

    cameraContainer_ = shellApi->screenManager()->sceneContainer->add(make<Container>());
    cameraContainer_->setName("cameraContainer");
    cameraContainer_->setTakesPointer(false);
    scene_->init(cameraContainer_);
    scene_->load();
}

void SceneManager::sceneReady(Group& scene) {
    scene_->screenEffects->fadeFromBlack(fadeIn_);
    scene.addSystem<PerformanceMonitorSystem>(SystemPriorities::preUpdate);
    fadeIn_ = DEFAULT_SCENE_FADE_IN_TIME;
    fadeOut_ = DEFAULT_SCENE_FADE_OUT_TIME;
    sceneLoaded.dispatch(scene);
}

} // namespace game
