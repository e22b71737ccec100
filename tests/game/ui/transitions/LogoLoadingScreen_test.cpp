/*
 * Watches the loading screen come and go around a scene that never finishes loading by itself.
 * Waiting draws the logo, starts loading Slow and stops once that scene is current; the test then
 * calls loaded() at the moment it wants. On the desktop the letters are moving entities, while on
 * a device the art stands still and leaves without a flight.
 */
#include "game/ui/transitions/LogoLoadingScreen.h"

#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "engine/components/Spatial.h"
#include "game/components/input/Input.h"
#include "platform/data/classes.h"
#include "platform/paint/png.h"
#include "support/scenes.h"

#include <cstdlib>
#include <doctest/doctest.h>

using namespace game;

namespace {

class Slow : public Scene { // is ready when the test says so
public:
    // Does nothing, so the scene stays unready until a test calls loaded().
    void load() override {}
};
// Gives the class the name by which the shell creates it in loadScene().
void describe(ClassOf<Slow>& c) { c.named("game.scenes.test.slow.Slow").kind(Kind::Scene); }

struct Waiting : SceneGame {
    explicit Waiting(bool device) : SceneGame(1138, 640) {
        registerClasses<Slow>();
        // The device setting and the art must be in place before loadScene(), since the loading
        // screen depends on both.
        AppConfig::mobile = device;
        std::string letters;
        for (int i = 1; i <= 16; ++i)
            letters += "<g id='l" + std::to_string(i) + "' transform='translate(" + std::to_string(i * 50) +
                       " 300)'><circle r='20'/><circle id='overlay' r='9'/></g>";
        put(content / "assets/ui/transitions/logoLoadingScreen.swf",
            art::writeClip(*art::readSvg(
                "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 960 640'>" + letters +
                "<circle id='l1Outline' r='21'/><rect id='simpleProgress' width='9' height='9'/></svg>")));
        shell->loadScene("game.scenes.test.slow.Slow");
        REQUIRE(until([&] { return scene() != nullptr; }));
    }
    const Ref<Scene>& scene() const { return scenes->currentScene(); }
    // Null once the loading screen has left the scene.
    Ref<ITransition> screen() const { return scene()->getGroup<ITransition>("loadingScreen"); }
    Ref<Spatial> letter(int i) const { return screen()->getEntityById("letter" + std::to_string(i))->get<Spatial>(); }
};

} // namespace

TEST_CASE("the letters of the logo drop in, shy away from the pointer, and fly off when the scene is there") {
    Waiting game(false);
    REQUIRE(game.until([&] { return game.screen()->isReady(); }));
    // The letters start above the window, the last higher than the first, so that they arrive one
    // after another.
    CHECK((game.letter(1)->y < 0 && game.letter(16)->y < game.letter(1)->y));
    game.frames(400);
    const Ref<Spatial> letter = game.letter(12); // rests; the first ones bob
    // The art is 960 wide in a window of 1138, so it is shifted by (1138 - 960) / 2 = 89. Letter
    // 12 is drawn at 12 * 50 = 600 and rests at 689.
    CHECK(letter->x == doctest::Approx(600 + 89).epsilon(0.01));
    CHECK(letter->y == doctest::Approx(300).epsilon(0.01));
    // Locked, so that the real pointer does not overwrite the position set here. It lies 30 to the
    // right of the letter, which must therefore give way to the left.
    game.shell->inputEntity->get<Input>()->lockPosition = true;
    game.shell->inputEntity->get<Input>()->target = letter->position() + Point{30, 0};
    game.frames(60);
    CHECK(letter->x < 650);

    game.scene()->loaded();
    game.frames(30);
    // After 30 frames the screen is still there and the letter is on its way up; after 60 it has
    // gone.
    CHECK((game.screen() && letter->y < 200));
    game.frames(30);
    CHECK(!game.screen());
}

TEST_CASE("on a device the art just shows until the scene is there; art that comes too late is not missed") {
    Waiting game(true);
    SUBCASE("in time") {
        REQUIRE(game.until([&] { return game.screen()->isReady(); }));
        CHECK(!game.screen()->getEntityById("letter1"));
    }
    // Empty on purpose: the scene is ready before the art has been waited for.
    SUBCASE("too late") {}
    game.scene()->loaded();
    // No frame has passed since loaded(), so on a device the screen goes at once.
    CHECK(!game.screen());
    // Leaves time for late art to arrive, which must not add anything to the scene.
    game.frames(60);
    CHECK(game.scene()->children().empty());
}
