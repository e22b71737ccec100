/*
 * Steers the view by an invisible entity, the camera target, instead of an avatar. The pointer
 * pulls the target through a FollowTarget component, and the camera, the window and its rim all
 * follow the target, so they move as one. `setUpCamera` has to run before `setUpLookAsset`, which
 * attaches the window to the target. Both need the finished scene and so run from `loaded`.
 */
#include "game/scene/template/LookAroundScene.h"

#include "engine/ShellApi.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/ScreenEffects.h"
#include "game/components/input/Input.h"
#include "game/components/motion/FollowTarget.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/data/scene/SceneData.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Clip.h"

namespace game {

LookAroundScene::LookAroundScene() = default;
LookAroundScene::~LookAroundScene() = default;

void LookAroundScene::config(SceneTarget returnScene, Place returnPlace, std::string lookAsset, Url from) {
    returnScene_ = std::move(returnScene);
    returnPlace_ = returnPlace;
    lookAsset_ = std::move(lookAsset);
    lookAssetFrom_ = from;
}

void LookAroundScene::loaded() {
    GameScene::loaded();
    setUpCamera();
    setUpLookAsset();
    ButtonCreator::loadCloseButton(this, overlayContainer, {this, &LookAroundScene::leaveScene})
        ->add<Id>("closeButton");
}

void LookAroundScene::destroy() {
    cameraTarget_ = {};
    followTarget_ = nullptr;
    GameScene::destroy();
}

void LookAroundScene::setUpCamera() {
    shellApi->setDefaultCursor("target");
    cameraTarget_ = {EntityUtils::createSpatialEntity(this, make<Container>(), hitContainer()), "cameraTarget"};
    // It starts at the middle of the screen, (480, 320) on one of 960 by 640, converted to scene
    // coordinates.
    cameraTarget_.put(shellApi->globalToScene({shellApi->viewportWidth / 2, shellApi->viewportHeight / 2}));
    if (sceneData->cameraLimits) cameraTarget_->add<MotionBounds>(*sceneData->cameraLimits);
    followTarget_ = make<FollowTarget>(shellApi->inputEntity->get<Spatial>(), 1, true);
    lookAt(cameraTarget_);

    // A mouse is followed all the time, a finger only while it is down.
    if (!PlatformUtils::onTouchDevice()) return followPointer(true);
    const Ref<Input> input = SceneUtil::getInput(this);
    input->inputDown.add(this, &LookAroundScene::followPointer, true);
    input->inputUp.add(this, &LookAroundScene::followPointer, false);
}

void LookAroundScene::followPointer(bool follow) {
    // The same component is taken off and put back, so a rate set by `setLookSpeed` survives each
    // lift of the finger.
    if (follow) cameraTarget_->add(followTarget_);
    else cameraTarget_->remove<FollowTarget>();
}

void LookAroundScene::setLookSpeed(double speed) {
    // A speed of 5 gives the rate 0.5, and 10 gives 1, the rate at the start. Before `setUpCamera`
    // there is no component, and the call has no effect.
    if (followTarget_) followTarget_->rate = speed / 10;
}

void LookAroundScene::setUpLookAsset(Ref<Container> window) {
    Ref<Container> rim;
    // A window passed by an override takes precedence over the configured art, and then there is
    // no rim.
    if (!window && !lookAsset_.empty())
        if (const Ref<Clip> art = getAsset(lookAsset_, lookAssetFrom_).clip()) {
            window = art->child<Container>("content");
            rim = art->child<Container>("rim");
        }
    if (!window) return;

    // The window lies over the hit layer and would otherwise catch the pointer itself.
    window->setPointerEnabled(false);
    window->setPointerChildren(false);
    cameraTarget_->add<Edge>(window->bounds(window));
    const Thing glass = EntityUtils::createSpatialEntity(this, window, hitContainer());
    glass->add<Id>("lookingGlass");
    glass.put(cameraTarget_);
    EntityUtils::followTarget(glass, cameraTarget_);
    groupContainer->setMask(window);
    if (!rim) return;

    constexpr double wide = 8000; // More than any screen shows.
    // The box reaches from -4000 to 4000 both ways. At index 0 it lies behind the scene, so it
    // fills what the mask cuts away.
    groupContainer->parent()->addAt(ScreenEffects::createBox(wide, wide, 0x1D1440, {-wide / 2, -wide / 2}), 0);
    rim->setPointerEnabled(false);
    rim->setPointerChildren(false);
    EntityUtils::followTarget(EntityUtils::createSpatialEntity(this, rim, uiLayer.get()), cameraTarget_);
}

void LookAroundScene::leaveScene() {
    shellApi->loadScene(returnScene_, {.x = returnPlace_.x, .y = returnPlace_.y, .direction = "right"});
}

} // namespace game
