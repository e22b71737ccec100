/*
 * Replaces one scene by another in a chain of deferred steps. A request waits in pending_ while
 * the old scene fades, is removed and signals it; next() then cleans up, moves the request to
 * entry_ and creates the new scene. When that is ready, the player is placed, sound and fade-in
 * start, and sceneLoaded is dispatched. leaving_ is set from the start of a removal until next(),
 * so a request made meanwhile only replaces pending_. A timer watches each load and falls back to
 * the map if it fails.
 */
#include "game/managers/SceneManager.h"

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/ScreenManager.h"
#include "engine/managers/SoundManager.h"
#include "engine/systems/AudioSystem.h"
#include "engine/systems/CameraSystem.h"
#include "engine/systems/PerformanceMonitorSystem.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/ScreenEffects.h"
#include "game/abilities/SpecialAbilityManager.h"
#include "game/data/ProxyUtils.h"
#include "game/data/game/GameData.h"
#include "game/data/scene/DoorData.h"
#include "game/data/scene/SceneData.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/ServerProgress.h"
#include "game/scene/Scene.h"
#include "game/scene/SceneSound.h"
#include "game/ui/inputEntity.h"
#include "game/ui/transitions/LogoLoadingScreen.h"
#include "game/util/SceneUtil.h"
#include "platform/base/Clock.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"
#include "platform/files/Load.h"
#include "platform/input/device.h"

#include <cmath>

namespace game {

void describe(ClassOf<LogoLoadingScreen>&);

SceneManager::SceneManager() : loadingTransitionClass(&classOf<LogoLoadingScreen>) {
    registerClasses<LogoLoadingScreen>();
}

// The way back of one child must not lead another there.
void SceneManager::construct() { shellApi->profileManager()->activated.add(this, &SceneManager::forgetPreviousScene); }

void SceneManager::setGameData(Ref<GameData> data) {
    if (!gameData_) gameData_ = std::move(data);
}

void SceneManager::loadScene(const SceneTarget& scene, Arrival arrival) {
    // Comes first, since it clears pending_, which the next line fills.
    giveUp();
    pending_ = {scene, arrival.x, arrival.y, arrival.direction};
    // NaN means not given and leaves the fade time as it is. sceneReady() restores the defaults,
    // so given times last for one change of scene.
    if (!std::isnan(arrival.fadeIn)) fadeIn_ = arrival.fadeIn;
    if (!std::isnan(arrival.fadeOut)) fadeOut_ = arrival.fadeOut;
    if (const Ref<ProfileData> player = shellApi->currentProfile()) {
        player->lastX = arrival.x;
        player->lastY = arrival.y;
        player->lastDirection = arrival.direction;
    }
    // With no scene to remove, the new one starts at once. During a removal fadeOutScene() does
    // nothing, and next() picks up the request at its end.
    if (!scene_ && !leaving_) next();
    else fadeOutScene();
}

void SceneManager::reloadScene() {
    if (scene_) loadScene(&scene_->exactClass());
}

// A scene that is still loading is ended but stays in scene_, so that the normal removal can still
// take it away.
void SceneManager::giveUp() {
    pending_.reset();
    if (!scene_ || scene_->isReady()) return;
    watchdog_->cancel();
    scene_->end();
    scene_->stories.end();
}

// --- the old scene

Done SceneManager::fadeOutScene(bool remove) {
    if (!scene_ || leaving_) return Done::already();
    ScreenEffects& cover = *scene_->screenEffects;
    // A cover that is dark already, say after fadeOutScene(false), is not faded a second time.
    const bool isDark = cover.box()->visible() && cover.box()->alpha() >= cover.darkenAlpha;
    const Done dark = isDark || fadeOut_ <= 0 ? Done::already() : cover.fadeToBlack(fadeOut_);
    if (!remove) return dark;
    // Set before the fade has finished, so that another call in the meantime returns without
    // starting a second removal.
    leaving_ = true;
    scene_->removalPending = true;
    if (sound_) sound_->exitScene();
    // With a fade of 0.5 seconds the step is 1 / (0.5 * 60), or 1/30, so full volume is gone after
    // 30 steps. Without a fade, one step of 1 silences it.
    for (auto& node : shellApi->groupManager()->systemManager()->getNodeList<AudioNode>())
        node.audio->fade("", 0, {.step = fadeOut_ > 0 ? 1 / (fadeOut_ * 60) : 1}); // From the present volume.
    dark.then(this, &SceneManager::removeScene);
    return dark;
}

void SceneManager::removeScene() {
    if (!scene_) return;
    // Set here too, because this method can be called without a fade; next() would otherwise skip
    // its clean-up.
    leaving_ = true;
    // Needs the player and the scene's data, so it must run before the removal.
    rememberScene();
    shellApi->clearFileCache();
    scene_->removed.addOnce(this, &SceneManager::sceneRemoved);
    scene_->remove();
}

void SceneManager::rememberScene() {
    // A scene that never became ready, or that does not save its location, leaves the previous one
    // remembered.
    if (!scene_->isReady() || !scene_->sceneData || !scene_->sceneData->saveLocation) return;
    // The entry point stands in if there is no player entity. The direction is in either case the
    // one on entry.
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
    shellApi->islandLeft.clear();
    // Whoever needs events in the next scene has to listen again once it is loaded, as
    // QVActivityManager does on sceneLoaded.
    shellApi->eventTriggered().removeAll();
    cameraContainer_->removeFromParent();
    later({this, &SceneManager::next}); // After the old scene's memory has been freed.
}

// --- the next one

void SceneManager::next() {
    // False for the very first scene, which has nothing to clean up after.
    if (std::exchange(leaving_, false)) {
        shellApi->groupManager()->removeAll();
        if (const Ref<SoundManager> sounds = shellApi->getManager<SoundManager>()) sounds->clearSoundCache();
        shellApi->screenManager()->stage()->clearRasterCache();
        trimHeap();
    }
    // A removal without a new request ends here, with no current scene.
    if (!pending_) return;
    entry_ = std::exchange(pending_, std::nullopt);
    createScene();
}

void SceneManager::createScene() {
    if (watchdog_) watchdog_->cancel();
    watchdog_ = every(1, {this, &SceneManager::watchLoading});
    stalledSeconds_ = 0;
    // Only turns that fail from now on count against this scene.
    errorsBefore_ = failedTurns();
    shellApi->gameEventManager()->checkEventGroups(shellApi->island);
    if (!sound_) sound_ = make<SceneSound>(shellApi);

    setWarningContext(shortName(*entry_->scene.sceneClass()));
    // Holds the new object until scene_ has taken its own reference.
    const Ref<Object> made = entry_->scene.scene();
    scene_ = dynamic_cast<Scene*>(made.get());
    shellApi->groupManager()->add(scene_);
    shellApi->groupManager()->defaultGroup = scene_;
    // Connected before load(), so that the signal cannot be missed.
    scene_->ready.addOnce(this, &SceneManager::sceneReady);

    const Ref<ScreenManager> screen = shellApi->screenManager();
    cameraContainer_ = screen->sceneContainer->add(make<Container>());
    cameraContainer_->setName("cameraContainer");
    cameraContainer_->setPointerEnabled(false);
    scene_->init(cameraContainer_);
    shellApi->inputEntity =
        SceneUtil::createInputEntity(screen->backgroundContainer, scene_, screen->sceneContainer, &toolTipData);
    showLoadingScreen();
    scene_->load();
}

void SceneManager::showLoadingScreen() {
    // A change without a fade on either side gets no loading screen.
    if (!loadingTransitionClass || fadeIn_ <= 0 || fadeOut_ <= 0) return;
    const Ref<Object> instance = create(*loadingTransitionClass);
    const Ref<ITransition> screen = static_cast<ITransition*>(instance.get());
    screen->id = LOADING_SCREEN_ID;
    screen->container = scene_->transitionContainer;
    screen->ready.addOnce(screen.get(), &ITransition::transitionIn);
    scene_->addChildGroup(screen);
}

// An exception can abort a scene's set-up, which would leave the loading screen up for ever. But it may just as well
// have come from elsewhere, so the load counts as failed only if no file has been loading for a long time since.
void SceneManager::watchLoading() {
    constexpr int timeout = 10; // seconds
    if (leaving_) return watchdog_->cancel();
    const bool stalled = failedTurns() > errorsBefore_ && !Load::anyInProgress();
    // Counts consecutive seconds only: after 9 stalled seconds, one check that finds a file
    // loading resets the count to 0, and another 10 are needed.
    stalledSeconds_ = stalled ? stalledSeconds_ + 1 : 0;
    if (stalledSeconds_ < timeout) return;
    watchdog_->cancel();
    sceneFailed();
}

// Tries the map, or the default scene if no map is set. If that is the very scene that failed, its
// files are renewed once on mobile and it is loaded again; after that it is shown as it is.
void SceneManager::sceneFailed() {
    warning("Error :: SceneManager :: {} can't be made", entry_->scene.name());
    const SceneTarget map =
        gameData_->mapClass ? SceneTarget(gameData_->mapClass) : SceneTarget(gameData_->defaultScene);
    if (map && map.sceneClass() != entry_->scene.sceneClass()) return shellApi->loadScene(map);

    // Nothing is left but the map. Some damage can be read without an error, so its files are copied or unpacked anew.
    if (!std::exchange(filesRenewed_, true) && PlatformUtils::isMobileOS()) {
        // filesRenewed_ stays set, so a second failure cannot lead to an endless round of
        // reloading.
        shellApi->fileManager()->deleteIsland(ProxyUtils::getIslandFromScene(entry_->scene.name()));
        shellApi->loadScene(entry_->scene);
    } else if (scene_) scene_->Scene::loaded(); // Shows it as far as it has loaded.
}

// --- the scene is ready

void SceneManager::sceneReady(Group& scene) {
    watchdog_->cancel();
    readySince_ = Clock::milliseconds();
    // Comes before sceneLoaded, so that listeners find the entry point filled in and the location
    // recorded.
    if (scene_->sceneData) placePlayer(*scene_->sceneData);
    sound_->initScene(SceneUtil::mergeSharedData(*scene_, "sounds.xml", DataUtils::Merge::Combine), *scene_);
    scene_->screenEffects->fadeFromBlack(fadeIn_);
    closeLoadingScreen();
    scene.addSystem<PerformanceMonitorSystem>(SystemPriorities::preUpdate);
    // Reset only after the fade-in above has used its time.
    fadeIn_ = DEFAULT_SCENE_FADE_IN_TIME;
    fadeOut_ = DEFAULT_SCENE_FADE_OUT_TIME;
    if (const Ref<SpecialAbilityManager> abilities = shellApi->specialAbilityManager()) abilities->restore();
    sceneLoaded.dispatch(scene);
}

// Records the player's entry point and saves the location.
void SceneManager::placePlayer(const SceneData& scene) {
    // Changes entry_ itself, as rememberScene() reads it later. Each coordinate is filled in
    // separately: an entry of x 200 without y, in a scene that starts at (50, 600), becomes (200,
    // 600).
    Request& entry = *entry_;
    const Point start = scene.startPosition.value_or(Point{entry.x, entry.y});
    if (std::isnan(entry.x)) entry.x = start.x;
    if (std::isnan(entry.y)) entry.y = start.y;
    if (entry.direction.empty()) entry.direction = scene.startDirection;

    const Ref<ProfileData> player = shellApi->currentProfile();
    if (!player) return;
    if (scene.saveLocation) {
        player->island = shellApi->island;
        player->scene = entry.scene.name();
        shellApi->profileManager()->save();
        ServerProgress::store(*shellApi,
                              DataStoreRequest::sceneVisitStorageRequest(scene_, entry.x, entry.y, entry.direction));
    } else {
        // The position that loadScene() stored belongs to a scene that is not recorded, so it is
        // cleared.
        player->lastX = player->lastY = notGiven;
        player->lastDirection.clear();
    }
}

void SceneManager::closeLoadingScreen() {
    const Ref<ITransition> screen = scene_->getGroup<ITransition>(LOADING_SCREEN_ID, scene_);
    if (!screen) return;
    if (!screen->manualClose()) {
        screen->transitionOut();
        return;
    }
    // A screen that is closed by hand keeps the scene hidden and paused behind it. As it is a
    // child group of that scene, it has to be woken after the scene is paused.
    SceneUtil::showHud(scene_, false);
    scene_->groupContainer->setVisible(false);
    scene_->pause();
    screen->unpause();
    screen->transitionReady();
}

double SceneManager::secondsInScene() const {
    // Rounds down: 2999 milliseconds give 2. While a scene loads, or without one, the result is 0.
    return scene_ && scene_->isReady() ? std::floor(static_cast<double>(Clock::milliseconds() - readySince_) / 1000)
                                       : 0;
}

} // namespace game
