/*
 * Fills a room with balls that move by tweens, by waves or by velocity. loaded() places the
 * background, adds the systems and requests the art, and a callback for each kind of ball adds the
 * components or starts the coroutine that moves it. All of these callbacks build on addBall(). The
 * room's offset and the bounds of the thrown balls share the factor 0.85, so a change to one needs
 * the same change to the other.
 */
#include "game/scenes/examples/standaloneMotion/StandaloneMotion.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/systems/MotionSystem.h"
#include "engine/systems/RenderSystem.h"
#include "engine/systems/TweenSystem.h"
#include "engine/util/DisplayPositionUtils.h"
#include "game/components/input/Input.h"
#include "game/components/motion/SceneObjectMotion.h"
#include "game/components/motion/WaveMotion.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/systems/motion/BoundsCheckSystem.h"
#include "game/systems/motion/PositionSmoothingSystem.h"
#include "game/systems/motion/SceneObjectMotionSystem.h"
#include "game/systems/motion/WaveMotionSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/base/random.h"
#include "platform/display/Clip.h"

#include <numbers>

namespace game::examples {

void StandaloneMotion::load() { loadFiles({"background.swf"}).then(this, &StandaloneMotion::loaded); }

void StandaloneMotion::loaded() {
    const Ref<Entity> background =
        EntityUtils::createDisplayEntity(this, getAsset("background.swf").clip(), groupContainer);
    const Ref<DisplayObject> room = background->get<Display>()->displayObject;
    DisplayPositionUtils::fillDimensions(room, shellApi->viewport());
    // This puts the line at 0.85 of the room's height on the line at 0.85 of the viewport's,
    // whatever the room's height. With a viewport 640 high and a room of 800, y is -136, and 0.85
    // * 800 - 136 = 544 = 0.85 * 640.
    room->setY(0.85 * (shellApi->viewportHeight - room->height())); // Its floor stays where the balls bounce.
    addSystems();

    constexpr Point start{400, 400};
    const Point middle = shellApi->viewport() * 0.5;
    loadFile("ball.swf", {this, &StandaloneMotion::addTweenBall, start});
    // Three balls stand 80 apart around the middle, with phases of 0, a quarter of pi and half of
    // pi, so that they bob one after the other.
    for (const int position : {-1, 0, 1})
        loadFile("ball3.swf", {this, &StandaloneMotion::addWaveBall, middle + Point{80. * position, 0},
                               (position + 1) * std::numbers::pi / 4});
    loadFile("ball.swf", {this, &StandaloneMotion::addBall, start});
    SceneUtil::getInput(this)->inputDown.add(this, &StandaloneMotion::handleInputDown);
    Scene::loaded();
}

void StandaloneMotion::addSystems() {
    addSystem<RenderSystem>(SystemPriorities::render);
    addSystem<MotionSystem>(SystemPriorities::move);
    addSystem<PositionSmoothingSystem>(SystemPriorities::preRender);
    addSystem<TweenSystem>(SystemPriorities::update);
    addSystem<InteractionSystem>(SystemPriorities::update);
    addSystem<WaveMotionSystem>(SystemPriorities::move);
    addSystem<BoundsCheckSystem>(SystemPriorities::resolveCollisions);
    addSystem<SceneObjectMotionSystem>(SystemPriorities::update);
}

// Gives a ball its art and place but no motion. The callers add what moves it, or leave it at
// rest.
Ref<Entity> StandaloneMotion::addBall(const Content& art, Point position) {
    const Ref<Entity> ball = EntityUtils::createSpatialEntity(this, art.clip(), groupContainer);
    EntityUtils::position(ball, position.x, position.y);
    return ball;
}

// --- tweens

void StandaloneMotion::addTweenBall(const Content& art, Point position) { applyTween(addBall(art, position)); }

// Runs for as long as the ball exists. Awaiting each move keeps the tweens from overlapping: a new
// random goal is drawn when the last one has been reached.
Story StandaloneMotion::applyTween(Thing ball) {
    while (ball) {
        const Point next{randomUnit() * shellApi->viewportWidth, randomUnit() * shellApi->viewportHeight};
        await(ball.move(2, {.x = next.x, .y = next.y, .ease = Ease::SineInOut}));
    }
}

// --- waves

void StandaloneMotion::addWaveBall(const Content& art, Point position, double radians) {
    const Ref<Entity> ball = addBall(art, position);
    ball->get<Spatial>()->setScale(1.4);
    ball->add<SpatialAddition>();
    auto* waves = ball->add<WaveMotion>();
    // Both waves have the same rate and phase but opposite signs, so the ball gets narrower as y
    // grows and wider as it shrinks. A change to one phase alone would break that link.
    waves->add({.property = "y", .magnitude = 20, .rate = 0.1, .radians = radians});
    waves->add({.property = "scaleX", .magnitude = -0.075, .rate = 0.1, .radians = radians});
}

// --- velocity and gravity

void StandaloneMotion::handleInputDown(Input& input) {
    loadFile("ball2.swf", {this, &StandaloneMotion::addVelocityBall, input.target});
}

void StandaloneMotion::addVelocityBall(const Content& art, Point position) {
    const Ref<Entity> ball = addBall(art, position);
    auto* motion = ball->add<Motion>();
    motion->friction = {0.1, 0};
    motion->minVelocity = {30, 0};
    motion->maxVelocity = {720, 960};
    motion->acceleration = {0, 700};
    // The draws spread the throws from -300 to 300 across and from -200 to -400 upwards.
    motion->velocity = {randomUnit() * 600 - 300, -200 - randomUnit() * 200};
    ball->add<Edge>(-25, -25, 50, 50);
    // The lower bound is the room's floor and not the edge of the screen: 544 for a viewport 640
    // high.
    ball->add<MotionBounds>(Rectangle{0, 0, shellApi->viewportWidth, shellApi->viewportHeight * 0.85});
    ball->add<SceneObjectMotion>();
}

} // namespace game::examples
