// The example scenes, with their own art.

#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "engine/components/Audio.h"
#include "engine/components/Display.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "engine/components/TargetSpatial.h"
#include "game/components/motion/SceneObjectMotion.h"
#include "game/data/island/IslandEvents.h"
#include "game/scene/Scene.h"
#include "game/scenes/sceneRegistry.h"
#include "platform/display/Clip.h"
#include "platform/input/Pointer.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

struct Examples : SceneGame {
    Pointer finger{*stage, Pointer::Touch};

    // Compiles the named drawings from content/ in the working directory into the game's own
    // content folder, and copies the scene's data there, before the scene loads. Folder and class
    // follow from the scene's name: StandaloneAudio gives standaloneAudio and
    // game.scenes.examples.standaloneAudio.StandaloneAudio.
    Examples(const std::string& scene, const std::vector<std::string>& art) {
        registerScenes();
        data->islands = {"examples"};
        // Setting bit 32 turns an ASCII capital into its small letter: S, 83, becomes s, 115.
        const std::string folder = std::string("scenes/examples/") + char(scene[0] | 32) + scene.substr(1);
        for (const std::string& name : art) {
            const std::string source = "content/assets/" + folder + "/" + name + ".svg";
            put(content / "assets" / folder / (name + ".swf"), art::writeClip(*art::readSvg(get(source), source)));
        }
        const std::filesystem::path files = "content/data/" + folder;
        std::filesystem::create_directories(content / "data" / folder);
        // A scene may have no data of its own, and copying a folder that is absent would throw.
        if (std::filesystem::exists(files))
            std::filesystem::copy(files, content / "data" / folder, std::filesystem::copy_options::recursive);
        shell->loadScene("game.scenes.examples." + folder.substr(16) + "." + scene);
        REQUIRE(until([&] { return scenes->currentScene() && scenes->currentScene()->isReady(); }));
    }
    Ref<Entity> entity(std::string_view id) const { return scenes->currentScene()->getEntityById(id); }
    // Frames pass after the press as well as after the release, so that the scene can see both.
    void tap(Point place) {
        finger.press(place);
        frames(3);
        finger.release();
        frames(3);
    }
};

} // namespace

TEST_CASE("sounds: a track's light goes on with it, moves to another one, and off") {
    Examples game("StandaloneAudio", {"background"});
    // The lit tracks as a string of digits, such as 13 for tracks 1 and 3 together. A single digit
    // therefore also proves that the other lights are off.
    const auto lights = [&] {
        std::string on;
        for (int track = 1; track <= 5; ++track) {
            const auto* light = game.entity("track" + std::to_string(track) + "Light")->get<Display>()->object<Clip>();
            if (light->currentFrame() == 1) on += std::to_string(track);
        }
        return on;
    };
    game.frames(3);
    CHECK(lights() == "");
    // Track 1, then 3, then 3 again, which puts it out, then 3 once more.
    for (const auto& [y, on] : {std::pair{118, "1"}, {270, "3"}, {270, ""}, {270, "3"}}) {
        game.tap({200., double(y)});
        CHECK(lights() == on);
    }
}

TEST_CASE("motion: a press throws a ball, which bounces on the floor of the room") {
    Examples game("StandaloneMotion", {"background", "ball", "ball2", "ball3"});
    game.tap({300, 200});
    Ref<Motion> ball;
    REQUIRE(game.until([&] {
        for (const Ref<Entity>& entity : game.engine->entities())
            if (entity->has<SceneObjectMotion>()) ball = entity->get<Motion>();
        return ball;
    }));
    // 544 - 25 = 519. As y grows downwards, the greatest y is the lowest point, and it must equal
    // this exactly: after no frame may the ball be below it.
    constexpr double floor = 640 * 0.85 - 25;
    double lowest = 0;
    int bounces = 0;
    for (int i = 0; i < 300; ++i) {
        // A bounce is a frame that begins with the ball falling and ends with it rising.
        const bool falls = ball->velocity.y > 0;
        game.frame();
        lowest = std::max(lowest, double(ball->y));
        bounces += falls && ball->velocity.y < 0;
    }
    CHECK(lowest == floor);
    CHECK(bounces > 2);
}

TEST_CASE("camera: the bee flies to the held pointer; the view follows, draws back, and comes near again") {
    Examples game("StandaloneCamera", {"background", "hits"});
    const Ref<Spatial> bee = game.entity("camera")->get<TargetSpatial>()->target,
                       view = game.entity("camera")->get<Spatial>();
    const Point start = bee->position();
    game.finger.press({900, 320});
    game.frames(120);
    CHECK(bee->x > start.x + 200);
    CHECK(std::abs(game.shell->sceneToGlobal(bee->position()).x - 480) < 80);
    CHECK(view->scale() < 0.8);
    game.finger.release();
    game.frames(900);
    CHECK(view->scale() > 1.2);
}

TEST_CASE("collision: balls leave the painted bowl only over its rim, and the others settle in it") {
    Examples game("StandaloneCollision", {"interactive", "ball2"});
    // Inside an ellipse around (330, 290) with half axes of 255 and 225. Straight below the
    // centre, y 500 gives 210 / 225 = 0.93 and is inside; y 520 gives 1.02 and is outside.
    const auto inBowl = [](const Motion& ball) { return std::hypot((ball.x - 330) / 255, (ball.y - 290) / 225) < 1; };
    int settled = 0;
    for (int i = 0; i < 20; ++i) {
        CAPTURE(i);
        game.tap({130. + 21 * i, 300});
        REQUIRE(game.until([&] { return game.engine->entities().back()->has<SceneObjectMotion>(); }));
        const Ref<Entity> entity = game.engine->entities().back();
        Motion& ball = *entity->get<Motion>();
        // The newest entity is the ball just thrown. It is set to an exact start, from x 130 to
        // 529; odd ones are driven down at 960, even ones begin at rest.
        entity->get<Spatial>()->setPosition({130. + 21 * i, 300});
        ball.velocity = {0, i % 2 ? 960. : 0};
        game.frames(2);
        // Ends once the ball is level with the ellipse's centre or higher, where it may leave.
        // Below that, each frame must find it inside.
        for (int frame = 0; frame < 400 && ball.y > 290; ++frame) {
            REQUIRE(inBowl(ball));
            game.frame();
        }
        settled += ball.y > 400;
        game.scenes->currentScene()->removeEntity(entity);
    }
    CHECK(settled >= 10);
}
