/*
 * Drops a random object where the pointer is released, until the limit is reached. loaded() adds
 * the systems for round and rectangular hits, and gives the player colliders and a mass to meet
 * the objects with. The three kinds of object start from one Prop and differ in rebound, mass and
 * the creator they go to.
 */
#include "game/scenes/examples/scenePhysics/ScenePhysics.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/util/Utils.h"
#include "game/components/hit/colliders.h"
#include "game/components/hit/hits.h"
#include "game/components/input/Input.h"
#include "game/components/motion/Mass.h"
#include "game/creators/motion/SceneObjectCreator.h"
#include "game/data/scene/SceneData.h"
#include "game/systems/hit/SceneObjectHitCircleSystem.h"
#include "game/systems/hit/SceneObjectHitRectSystem.h"
#include "game/util/SceneUtil.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/display/Container.h"

namespace game::examples {

// Registers the scene under its name, with cycleZoom() as an operation that can be called by name.
void describe(ClassOf<ScenePhysics>& c) {
    c.named("game.scenes.examples.scenePhysics.ScenePhysics").kind(Kind::Scene);
    c.operation<&ScenePhysics::cycleZoom>("cycleZoom");
}

void ScenePhysics::loaded() {
    ExampleScene::loaded();
    SceneUtil::getInput(this)->inputUp.add(this, &ScenePhysics::createSceneObject);
    addSystem<SceneObjectHitRectSystem>();
    addSystem<SceneObjectHitCircleSystem>();
    player()->add<SceneObjectCollider>();
    player()->add<RectangularCollider>();
    player()->add<Mass>(100);
}

void ScenePhysics::createSceneObject(Input& input) {
    // The count rises before the test: the tenth release takes the handler off the signal, yet
    // still runs on and drops its object.
    if (++totalObjects_ == MAX_OBJECTS) input.inputUp.remove(this, &ScenePhysics::createSceneObject);
    SceneObjectCreator::Prop prop{.position = shellApi->globalToScene(input.target),
                                  .bounds = sceneData->bounds,
                                  .container = hitContainer(),
                                  .onLoaded = {this, &ScenePhysics::objectLoaded}};
    switch (Utils::randInRange(0, 2)) {
    case 0: {
        prop.rebound = 0.7;
        const Ref<Entity> ball =
            SceneObjectCreator::create("scenes/examples/standaloneMotion/ball2.swf", this, std::move(prop));
        // The other two cases leave the entity as their creator made it; this one adds the hit and
        // the id itself.
        ball->add<hit::SceneObjectHit>();
        ball->add<Id>("ball");
        break;
    }
    case 1:
        prop.rebound = 0.9;
        SceneObjectCreator::createCircle("scenes/examples/standaloneMotion/ball3.swf", this, std::move(prop));
        break;
    default:
        // The box hardly bounces, and has twice the player's mass of 100.
        prop.rebound = 0.1;
        prop.mass = 200;
        SceneObjectCreator::createBox("scenes/examples/scenePhysics/box.swf", this, std::move(prop));
    }
}

void ScenePhysics::objectLoaded() { trace("object loaded!"); }

} // namespace game::examples
