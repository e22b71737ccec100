/*
 * Plays the meadow as a player would, with a simulated finger and frames that the tests advance
 * themselves. Meadow first turns the SVG drawings into the clips that the scene loads, then waits
 * until the scene is ready. After that the tests read positions and states from the entities or
 * paint the stage and look at its pixels. Movement takes frames, so each tap needs enough of them
 * before its result is checked.
 */
#include "game/meadow/First.h"

#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "engine/components/Camera.h"
#include "engine/components/Display.h"
#include "engine/systems/CameraSystem.h"
#include "engine/util/ScreenEffects.h"
#include "platform/display/Clip.h"
#include "platform/input/Pointer.h"
#include "platform/paint/png.h"
#include "support/scenes.h"

#include <cstdlib>
#include <doctest/doctest.h>

using namespace game;

namespace {

struct Meadow : SceneGame {
    Pointer finger{*stage, Pointer::Touch};

    explicit Meadow(double width = 960, double height = 640) : SceneGame(width, height) {
        // Several meadows are made in one run, but the class may be registered only once.
        if (!classOf<test::First>.data) ClassOf<test::First>().named("game.scenes.test.first.First").kind(Kind::Scene);
        for (const char* name : {"back", "clouds", "near", "rest"}) {
            const std::string art = std::string("assets/scenes/test/first/") + name,
                              source = std::string("content/assets/shared/meadow/") + name + ".svg";
            // The clips must be in place before loadScene() below, because the scene asks for them
            // by these names.
            put(content / (art + ".swf"), art::writeClip(*art::readSvg(get(source), source)));
        }
        shell->loadScene("game.scenes.test.first.First");
        REQUIRE(until([&] { return scene() && scene()->isReady(); }));
        frames(60);
    }
    Ref<Scene> scene() const { return scenes->currentScene(); }
    Ref<Entity> entity(const char* id) const { return scene()->getEntityById(id); }
    double ballX() const { return entity("ball")->get<Spatial>()->x; }
    void tap(Point place) {
        finger.press(place);
        // The finger stays down for a few frames, so that the scene gets to see the press before
        // the release.
        frames(6);
        finger.release();
    }

    // What the player sees; kept as a picture where PICTURES names a folder.
    Pixels shown(const std::string& name) {
        Pixels pixels(static_cast<int>(stage->windowSize.x), static_cast<int>(stage->windowSize.y));
        stage->paint(pixels);
        if (const char* folder = std::getenv("PICTURES")) writePng(std::string(folder) + "/" + name + ".png", pixels);
        return pixels;
    }
    bool covered(const std::string& name) { // the background is black, and no art is
        const Pixels pixels = shown(name);
        // Looks for fully opaque black: a single pixel of it means that the background shows.
        return std::find(pixels.data.begin(), pixels.data.end(), 0xFF000000) == pixels.data.end();
    }
};

} // namespace

TEST_CASE("the ball rolls where the player taps, with the view behind it; what is left behind sleeps") {
    Meadow meadow;
    CHECK(meadow.ballX() == 530);
    CHECK(!meadow.entity("flag")->isSleeping());
    meadow.tap({900, 600});
    meadow.frames(20);
    // Still on its way: the ball has left 530 but not yet arrived.
    CHECK((meadow.ballX() > 540 && meadow.ballX() < 900));
    // A tap reaches no further than the visible part of the meadow, so the ball crosses it in
    // stages, with the camera catching up in between.
    for (int i = 0; i < 6; ++i) {
        meadow.frames(120);
        meadow.tap({955, 600});
    }
    meadow.frames(200);
    // The width of 2400 less the radius of 25, where roll() stops the ball however far right the
    // tap is.
    CHECK(meadow.ballX() == 2375);
    CHECK(meadow.entity("flag")->isSleeping());
    const Ref<DisplayObject> flag = meadow.entity("flag")->get<Display>()->displayObject;
    CHECK(!flag->visible());

    CameraSystem& camera = *meadow.shell->camera;
    // Kept so that the camera can be given back to the ball after its jump to the flag.
    const Ref<Spatial> ball = camera.target();
    camera.setTarget(meadow.entity("flag")->get<Spatial>().get());
    // Without the jump the camera would glide there, and one frame would not show whether the flag
    // wakes in time.
    camera.jumpToTarget = true;
    meadow.frames(1);
    CHECK(flag->visible()); // However fast the view comes back, nothing is missing.
    camera.setTarget(ball);
    for (int i = 0; i < 6; ++i) {
        meadow.tap({60, 500});
        meadow.frames(120);
    }
    CHECK(meadow.ballX() == doctest::Approx(60).epsilon(0.02)); // the view rests when a pixel is left
    CHECK(!meadow.entity("flag")->isSleeping());
}

TEST_CASE("everybody rests until the player wakes the mouse") {
    Meadow meadow;
    const auto frame = [&] { return meadow.entity("flag")->get<Display>()->object<Clip>()->currentFrame(); };
    meadow.tap({80, 580});
    REQUIRE(meadow.until([&] { return meadow.scene()->paused(); }));
    const int still = frame();
    // On the open meadow this tap would make the ball roll, but it must still be at its starting
    // place, 530.
    meadow.tap({800, 600}); // the ball hears nothing of it
    meadow.frames(61);
    CHECK((frame() == still && meadow.ballX() == 530));
    meadow.shown("rest");
    meadow.tap({480, 442});
    REQUIRE(meadow.until([&] { return !meadow.scene()->paused(); }));
    // Long enough to outlast the pause of 0.4 in rest(), short enough to catch the ball before it
    // lands. On the ground y is 540.
    meadow.frames(35);
    CHECK(meadow.entity("ball")->get<Spatial>()->y < 530); // it hops
    CHECK(meadow.scene()->children().size() == 1);         // the view
}

TEST_CASE("a scene covers the screen, whatever its shape, from one end to the other and at any zoom") {
    struct Shape {
        const char* name;
        double width, height;
    };
    for (const Shape& shape : {Shape{"wide", 1920, 1080}, {"tablet", 1024, 768}, {"upright", 540, 960}}) {
        CAPTURE(shape.name);
        Meadow meadow(shape.width, shape.height);
        // Puts the shape into the picture's name, as in "wide-left", so that the three shapes
        // don't overwrite each other's pictures.
        const auto covered = [&](const char* moment) { return meadow.covered(shape.name + std::string(moment)); };
        const Ref<Spatial> ball = meadow.entity("ball")->get<Spatial>();
        const Ref<Camera> camera = meadow.shell->camera->camera;
        const double scale = camera->scaleTarget;
        // Set directly, past the limits of roll(), to push the view right up to the meadow's ends.
        ball->x = 0;
        meadow.frames(100);
        CHECK(covered("-left"));
        ball->x = 1300;
        meadow.frames(200);
        CHECK(covered("-middle"));
        ball->x = 2400;
        meadow.frames(200);
        CHECK(covered("-right"));
        // The 400 frames let the closer view settle. The way back gets only 30, so that the
        // picture is taken while the zoom is still changing.
        camera->scaleTarget = 1.5 * scale;
        meadow.frames(400);
        CHECK(covered("-near"));
        camera->scaleTarget = scale;
        meadow.frames(30);
        CHECK(covered("-zooming"));
    }
}
