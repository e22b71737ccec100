/*
 * Sets up a scene with hits from "hits.xml" and throws a ball into it at each press. loaded()
 * prepares the container, the systems and the collision group. After that, handleInputDown()
 * requests the art and ballLoaded() turns it into a moving entity. All balls go into the container
 * that the collision group was given.
 */
#include "game/scenes/examples/standaloneCollision/StandaloneCollision.h"

#include "engine/components/Edge.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "game/components/input/Input.h"
#include "game/data/scene/SceneData.h"
#include "game/group/CollisionGroup.h"
#include "game/scene/SceneDataManager.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/systems/motion/SceneObjectMotionSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/base/random.h"
#include "platform/display/Clip.h"

namespace game::examples {

void StandaloneCollision::load() {
    files_ = make<SceneDataManager>(this);
    files_->loadSceneConfiguration().then(this, &StandaloneCollision::loaded);
}

void StandaloneCollision::loaded() {
    hitContainer_ = getAsset("interactive.swf").clip();
    // An empty clip takes the place of missing art, because the collision group and the balls need
    // a container.
    if (!hitContainer_) hitContainer_ = make<Clip>();
    groupContainer->add(hitContainer_);

    addSystem<RenderSystem>();
    addSystem<MotionSystem>();
    addSystem<PositionSmoothingSystem>();
    addSystem<SceneObjectMotionSystem>(SystemPriorities::update);
    SceneUtil::getInput(this)->inputDown.add(this, &StandaloneCollision::handleInputDown);
    make<CollisionGroup>()->setupScene(this, getData("hits.xml"), hitContainer_, nullptr, true);
    Scene::loaded();
}

void StandaloneCollision::handleInputDown(Input& input) {
    // The art arrives later, so the place of the press travels along with the callback.
    loadFile("ball2.swf", {this, &StandaloneCollision::ballLoaded, input.target});
}

void StandaloneCollision::ballLoaded(const Content& art, Point position) {
    const Ref<Entity> ball = EntityUtils::createSpatialEntity(this, art.clip(), hitContainer_);
    ball->get<Spatial>()->setPosition(position);

    auto* motion = ball->add<Motion>();
    motion->friction = {0.1, 0};
    motion->minVelocity = {30, 0};
    motion->maxVelocity = {720, 960};
    motion->acceleration = {0, 700};
    // Up is negative here, as gravity is a positive 700. Draws of 0.5 give 0 across and -300
    // upwards, which carries the ball about 64 units up (300 * 300 / 1400) before it falls.
    motion->velocity = {randomUnit() * 600 - 300, -200 - randomUnit() * 200};

    ball->add<Edge>(-25, -25, 50, 50);
    ball->add<SceneObjectMotion>();
    MotionUtils::addColliders<BitmapCollider, RadialCollider, PlatformCollider, SceneCollider, CurrentHit>(ball);
}

} // namespace game::examples
