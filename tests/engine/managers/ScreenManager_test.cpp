/*
 * Opens test games in windows of different shapes and checks how the shell fits its viewport to
 * them, then sends a stage to the background and back. Each case builds its own TestGame and reads
 * the results from its shell and stage.
 */
#include "engine/managers/ScreenManager.h"

#include "support/game.h"

#include <doctest/doctest.h>

using namespace engine;
using doctest::Approx;

TEST_CASE("the viewport grows beyond the design where the screen is longer") {
    struct Case {
        Point screen, viewport;
        double scale;
    };
    // On 1920x1080 the smaller ratio wins: 1080 / 640 = 1.6875, and 1920 / 1.6875 gives about 1138
    // units. On 2340x1080 that scale would stretch 1386 units over only 2338.9 pixels, so 2340 /
    // 1386 = 1.6883 is expected.
    for (const Case& c : {Case{{1920, 1080}, {1138, 640}, 1.6875},
                          {{2048, 1536}, {960, 720}, 2.1333},

                          {{2340, 1080}, {1386, 640}, 1.6883},
                          {{960, 640}, {960, 640}, 1}}) {
        TestGame game(c.screen.x, c.screen.y);
        CHECK(game.shell->viewport() == c.viewport);
        CHECK(game.shell->viewportScale == Approx(c.scale).epsilon(1e-4));
        CHECK(game.shell->screenManager()->container->scaleX() == game.shell->viewportScale);
        CHECK(game.stage->size() == c.screen); // pixel by pixel, and covered
        CHECK(c.viewport.x * game.shell->viewportScale >= c.screen.x);
        CHECK(c.viewport.y * game.shell->viewportScale >= c.screen.y);
    }
}

TEST_CASE("a device is throttled in the background") {
    using app::AppConfig;
    TestGame game;
    game.stage->quality = Quality::Medium;
    // mobileOS is static and outlives this case, so the old value is put back at the end.
    const std::string system = std::exchange(AppConfig::mobileOS, std::string(AppConfig::ANDROID));
    game.stage->deactivated.dispatch();
    CHECK(game.stage->frameRate == 1);
    CHECK(game.stage->quality == Quality::Low);
    game.stage->activated.dispatch();
    CHECK(game.stage->frameRate == 60);
    CHECK(game.stage->quality == Quality::Medium);
    AppConfig::mobileOS = system;
}

TEST_CASE("a portrait window shows the game at 4:3") {
    const TestGame game(1080, 1920);
    CHECK(game.shell->viewport() == Point{960, 720});
    CHECK(game.stage->size() == Point{1080, 810});
}
