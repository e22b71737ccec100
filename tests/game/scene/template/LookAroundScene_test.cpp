/*
 * Checks a scene in which the pointer moves a round window over a wider view. LookoutGame writes
 * the scene's art and data, enters a level, then loads Lookout without fades and waits until it is
 * ready. Each test moves or presses the pointer, or leaves it alone, and reads where the window is
 * or whether there is a mask. The view is 2000 by 640, and the window has a radius of 100.
 */
#include "game/scene/template/LookAroundScene.h"

#include "support/avatarLevel.h"

using namespace game;

namespace {

class Lookout : public LookAroundScene {
public:
    Lookout() { config("game.scenes.test.level.Level", {700, 600}, "window.swf"); }
    using LookAroundScene::cameraTarget, LookAroundScene::setLookSpeed;
};

// A view 2000 wide, seen through a window of 200 by 200.
struct LookoutGame : AvatarLevel {
    explicit LookoutGame(Device device, bool withWindow = true) : AvatarLevel(device) {
        // The class record outlives a single game, so the class is named by whichever test comes
        // first.
        if (!classOf<Lookout>.data) ClassOf<Lookout>().named("game.scenes.test.lookout.Lookout").kind(Kind::Scene);
        draw("scenes/test/lookout/interactive.swf", "<rect width='2000' height='640' fill='#0a0'/>");
        if (withWindow) draw("scenes/test/lookout/window.swf", "<g id='content'><circle r='100'/></g>");
        put(content / "data/scenes/test/lookout/scene.xml",
            "<scene><assets>window.swf</assets><noCharacters>true</noCharacters>"
            "<cameraLimits><left>0</left><top>0</top><right>2000</right><bottom>640</bottom></cameraLimits>"
            "<layers><layer id='interactive'><asset>interactive.swf</asset><rate>1</rate></layer></layers></scene>");
        enter();
        shell->loadScene(&classOf<Lookout>, {.fadeIn = 0, .fadeOut = 0});
        REQUIRE(until([&] { return lookout() && lookout()->isReady(); }));
        play(0.5);
    }
    // Null while another scene is current, which is how the first test sees that the player has
    // left.
    Lookout* lookout() const { return dynamic_cast<Lookout*>(shell->currentScene().get()); }
    Thing window() const { return thing(lookout(), "lookingGlass"); }
};

} // namespace

TEST_CASE("the window follows the mouse up to the camera's limits, and the close button leads back") {
    LookoutGame game(AvatarLevel::MOUSE);
    CHECK(game.lookout()->groupContainer->mask());
    CHECK(game.window().x() == doctest::Approx(480).epsilon(0.01)); // The mouse has not moved yet.
    game.pointer.move({950, 630});
    game.play(5);
    // The limits less the window's radius: 2000 - 100 = 1900 across and 640 - 100 = 540 down.
    CHECK(game.window().x() == doctest::Approx(1900).epsilon(0.01));
    CHECK(game.window().y() == doctest::Approx(540).epsilon(0.01));
    game.pointer.leave();
    game.play(3);
    CHECK(game.window().x() == doctest::Approx(1900).epsilon(0.01));

    game.pointer.move({910, 50});
    game.play(0.1);
    game.pointer.press({910, 50});
    game.play(0.1);
    game.release();
    REQUIRE(game.within(5, [&] { return !game.lookout() && game.scene() && game.scene()->isReady(); }));
    CHECK(game.position().x == 700);
}

TEST_CASE("under a finger the window moves only while it is down") {
    LookoutGame game(AvatarLevel::TOUCH);
    const double start = game.window().x();
    game.pointer.press({600, 320});
    game.play(0.3);
    game.release();
    game.play(0.1);
    const double lifted = game.window().x();
    CHECK(lifted > start + 100);
    game.play(2);
    // Equal to the last digit: the window must not glide on once the finger is up.
    CHECK(game.window().x() == lifted);
}

TEST_CASE("at a low look speed the view lags behind the pointer") {
    const auto travel = [](double speed) {
        LookoutGame game(AvatarLevel::TOUCH);
        game.lookout()->setLookSpeed(speed);
        const double start = game.window().x();
        game.pointer.press({800, 320});
        // Measured on the way: given time for both speeds to arrive, the two distances would be
        // equal and say nothing about the lag.
        game.play(0.15);
        return game.window().x() - start;
    };
    const double slow = travel(1);
    CHECK(slow > 0);
    CHECK(slow < travel(10) * 0.75);
}

TEST_CASE("without the window's art the whole view shows") {
    // The scene's data still lists window.swf, so this is a listed file that cannot be found.
    LookoutGame game(AvatarLevel::MOUSE, false);
    CHECK_FALSE(game.lookout()->groupContainer->mask());
    CHECK(game.lookout()->cameraTarget());
}
