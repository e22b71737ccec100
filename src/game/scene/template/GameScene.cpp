/*
 * Loads a scene's configuration, sets up a group for each kind of content the scene has, and waits
 * for two independent reports before the scene counts as loaded. `load` leads to `addGroups`,
 * whose order matters because later steps use the audio group and `uiLayer` made by earlier ones.
 * The items report through `allItemsLoaded`. The characters report through `allCharactersLoaded`
 * and `setTarget`, from where the camera's `ready` signal leads to `cameraReady`. Both paths meet
 * in `finishLoading`, which lets `loaded` run a single time, whichever report comes last.
 */
#include "game/scene/template/GameScene.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/components/TargetSpatial.h"
#include "engine/creators/CameraLayerCreator.h"
#include "engine/systems/CameraSystem.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "engine/systems/TweenSystem.h"
#include "game/data/scene/SceneData.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/dialog/DialogInteractionSystem.h"
#include "game/group/AudioGroup.h"
#include "game/group/CameraGroup.h"
#include "game/group/CharacterGroup.h"
#include "game/group/CollisionGroup.h"
#include "game/group/DoorGroup.h"
#include "game/items/ItemGroup.h"
#include "game/items/PhotoGroup.h"
#include "game/managers/IIslandManager.h"
#include "game/managers/PhotoManager.h"
#include "game/scene/SceneDataManager.h"
#include "game/scene/interaction/SceneInteractionSystem.h"
#include "game/systems/entity/SleepSystem.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/systems/input/MotionControlInputMapSystem.h"
#include "game/systems/motion/EdgeSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/systems/motion/NavigationSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/systems/motion/TargetEntitySystem.h"
#include "game/util/MotionUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/data/classes.h"

namespace game {

GameScene::GameScene() = default;
GameScene::~GameScene() = default;

void GameScene::load() {
    sceneDataManager_ = make<SceneDataManager>(this);
    sceneDataManager_->loadSceneConfiguration().then(this, &GameScene::addGroups);
}

void GameScene::destroy() {
    uiLayer = nullptr;
    Scene::destroy();
}

void GameScene::resize(double width, double height) {
    // A resize may come before there is a camera, or in a scene without one. Then only the base
    // class is told.
    if (const Ref<CameraSystem> system = getSystem<CameraSystem>(); system && system->camera) {
        system->camera->resize({width, height}, system->camera->area);
        // The limits depend on the viewport's size, so they are worked out after the camera has
        // its new one.
        system->camera->updateLimits(system->scale());
        // The camera's entity sits in the middle of the viewport: 960 by 640 puts it at (480,
        // 320).
        getEntityById(CameraGroup::CAMERA_ID)->get<Spatial>()->setPosition({width / 2, height / 2});
    }
    Scene::resize(width, height);
}

// --- building

void GameScene::addGroups() {
    const auto isDialog = [](const std::string& path) { return path.find("dialog.xml") != path.npos; };
    // Either source is enough: a listed path that contains "dialog.xml", such as
    // "shared/dialog.xml", or the scene's own data.
    const bool hasDialog = std::ranges::any_of(sceneData->absoluteFilePaths, isDialog) || getData("dialog.xml");

    const Ref<AudioGroup> audioGroup = addAudio();
    // Dialog calls for a camera even without layers, because `addCamera` also makes the `uiLayer`
    // that is handed to `addCharacterDialog` for the balloons.
    if (!sceneData->layers.empty() || hasDialog) addCamera();
    if (hitContainer()) addCollisions(audioGroup);
    // Without characters nobody will call `allCharactersLoaded`. The flag starts as true, so the
    // other branch must clear it, or `finishLoading` would wait for ever. It does so before
    // `addItems`, whose report may then be the last one needed.
    if ((getData("npcs.xml") || sceneData->hasPlayer) && !sceneData->noCharacters) {
        addCharacters();
        if (hasDialog) addCharacterDialog(uiLayer);
    } else waitingOnCameraUpdate_ = false;
    addDoors(audioGroup);
    addItems();
    if (shellApi->photoManager()) addPhotos();
    addBaseSystems();
}

Ref<AudioGroup> GameScene::addAudio() {
    const Xml sounds = SceneUtil::mergeSharedData(*this, "sounds.xml", DataUtils::Merge::Combine);
    if (!sounds) return nullptr;
    const auto group = make<AudioGroup>();
    group->setupGroup(this, sounds);
    return group;
}

void GameScene::addCamera() {
    Ref<CameraGroup> group = getGroup<CameraGroup>(CameraGroup::GROUP_ID, this);
    if (!group) group = make<CameraGroup>();
    // This must be read before the next line fills in the limits, as it tells whether the scene
    // brought its own. From then on `cameraLimits` has a value, which other code may dereference.
    const bool center = sceneData->cameraLimits.has_value();
    if (!center) sceneData->cameraLimits = Rectangle{0, 0, shellApi->viewportWidth, shellApi->viewportHeight};
    group->setupScene(this, initialScale, center);

    uiLayer = make<Container>();
    uiLayer->setName("uiLayer");
    addEntity(CameraLayerCreator::create(uiLayer, "uiLayer", {}));
    // Added after the camera group's setup, so that it lies above what is already in the
    // container.
    groupContainer->add(uiLayer);
}

void GameScene::addCollisions(AudioGroup* audioGroup) {
    const Xml hits = SceneUtil::mergeSharedData(*this, "hits.xml", DataUtils::Merge::Ignore);
    make<CollisionGroup>()->setupScene(this, hits, hitContainer(), audioGroup, showHits);
}

void GameScene::addCharacters() {
    const Ref<Container> layer = hitContainer() ? hitContainer() : groupContainer;
    make<CharacterGroup>()
        ->setupScene(*this, layer, {.npcXml = getData("npcs.xml"), .addPlayer = sceneData->hasPlayer})
        .then(this, &GameScene::allCharactersLoaded);
    addSystem<DialogInteractionSystem>();
    addSystem<NavigationSystem>();
}

void GameScene::addCharacterDialog(Container* balloonContainer) {
    const Xml dialogs = SceneUtil::mergeSharedData(*this, "dialog.xml", DataUtils::Merge::Combine);
    make<CharacterDialogGroup>()->setupGroup(this, dialogs, balloonContainer);
}

void GameScene::addDoors(AudioGroup* audioGroup, const Xml& doors) {
    const Xml document = doors ? doors : getData("doors.xml");
    if (!document) return;
    // An island can bring its own kind of door group. If it names none, or a class that is not a
    // DoorGroup, the cast gives null and the standard group is used.
    const Class* groupClass = shellApi->islandManager()->doorGroupClass;
    Ref<DoorGroup> group = groupClass ? dynamic_cast<DoorGroup*>(create(*groupClass).get()) : nullptr;
    if (!group) group = make<DoorGroup>();
    group->setupScene(this, document, hitContainer(), audioGroup);
}

void GameScene::addItems() {
    // This runs even without an "items.xml", since its completion is one of the two reports that
    // `finishLoading` needs.
    make<ItemGroup>()->setupScene(this, getData("items.xml"), hitContainer()).then(this, &GameScene::allItemsLoaded);
}

void GameScene::addPhotos() {
    if (const Xml photos = getData("photos.xml")) make<PhotoGroup>()->setupScene(this, photos);
}

void GameScene::addBaseSystems() {
    addSystem<SceneInteractionSystem>();
    addSystem<InteractionSystem>();
    addSystem<MotionControlInputMapSystem>();
    addSystem<TargetEntitySystem>();
    addSystem<FollowTargetSystem>();
    addSystem<RenderSystem>();
    addSystem<EdgeSystem>();
    addSystem<TweenSystem>(SystemPriorities::update);
    addSystem<MotionSystem>();
    addSystem<PositionSmoothingSystem>();
}

void GameScene::addSleep() { addSystem<SleepSystem>(); }

// --- readiness: the camera and the items report in either order

void GameScene::allCharactersLoaded() {
    const Ref<Entity> avatar = shellApi->player;
    // Without an avatar there is nothing for the camera to settle on, so its half of the waiting
    // is over at once.
    if (!avatar) return cameraReady();
    shellApi->inputEntity->add<TargetSpatial>(avatar->get<Spatial>().get());
    if (avatar->has<Display>()) avatar->get<Display>()->disableMouse();
    setTarget(avatar);
}

void GameScene::setTarget(const Ref<Entity>& entity) {
    MotionUtils::followInputEntity(entity, shellApi->inputEntity);
    const Ref<CameraGroup> group = getGroup<CameraGroup>(CameraGroup::GROUP_ID, this);
    if (!group) return cameraReady();
    // A later call, made to follow somebody else, sets the flag again and ends in `finishLoading`
    // too. There `loadingFinished_` prevents a second `loaded`.
    waitingOnCameraUpdate_ = true;
    group->setTarget(entity->get<Spatial>(), true);
    group->ready.addOnce(this, &GameScene::cameraReady);
}

void GameScene::cameraReady() {
    waitingOnCameraUpdate_ = false;
    finishLoading();
}

void GameScene::allItemsLoaded() {
    allItemsLoaded_ = true;
    finishLoading();
}

void GameScene::finishLoading() {
    // The exchange is evaluated only when both conditions hold, so an early report does not use up
    // the one chance. If the items come first, the camera flag stops the test. `cameraReady` then
    // clears it, the exchange returns the old false, and `loaded` runs. The flag is already true
    // by then, so a `setTarget` inside `loaded` cannot start it again.
    if (allItemsLoaded_ && !waitingOnCameraUpdate_ && !std::exchange(loadingFinished_, true)) loaded();
}

void GameScene::loaded() {
    // Added here and not with the base systems, so that it does not act on entities while the
    // scene is still being built.
    addSleep();
    Scene::loaded();
    shellApi->setDefaultCursor(defaultCursor);
}

} // namespace game
