/*
 * Checks what the cursor, the tooltips and the navigation arrow show for a mouse and for a finger.
 * Pointing sets up a scene with the player at x 100 and a door at 600, parses the tooltip types
 * and adds the arrow's system. The cases add the cursor or tooltip view they need, move a pointer
 * or the player, and run frames. Art may take some frames to arrive, so checks that depend on it
 * wait with until() first.
 */
#include "engine/components/TargetSpatial.h"
#include "game/components/character/Player.h"
#include "game/components/motion/MotionControl.h"
#include "game/scene/tapping.h"
#include "game/systems/ui/CursorSystem.h"
#include "game/systems/ui/NavigationArrowSystem.h"
#include "game/ui/CursorCreator.h"
#include "game/ui/ToolTipView.h"
#include "game/ui/elements/elementButtons.h"
#include "game/util/EntityUtils.h"
#include "game/util/ToolTipCreator.h"
#include "support/box.h"
#include "support/ui.h"

using namespace game;

namespace {

struct Pointing : UiGame {
    ToolTipTable types = ToolTipParser::parse(Xml::read(get("content/data/ui/toolTip.xml")));
    Ref<Entity> input = shell->inputEntity, player = EntityUtils::createSpatialEntity(host);
    Ref<Entity> door = EntityUtils::createSpatialEntity(host, box({-50, -50, 100, 100}), host->groupContainer);

    Pointing() {
        install({"ui/toolTip/target", "ui/toolTip/wait", "ui/toolTip/exitPointerUp", "ui/toolTip/navigationArrow"});
        player->add<Player>();
        player->get<Spatial>()->setPosition({100, 300});
        door->get<Spatial>()->setPosition({600, 300});
        input->add<TargetSpatial>(player->get<Spatial>().get());
        host->addSystem<NavigationArrowSystem>();
    }
    Ref<Clip> arrow() const { return input->get<Display>()->object<Clip>(); }
    // The tile spans x to x + 100 and y 300 to 400, so cursorAt(x + 50) points at its middle.
    Ref<Clip> tileAt(double x) {
        const Ref<Clip> art = make<Clip>();
        art->add(box({x, 300, 100, 100}));
        return host->groupContainer->add(art);
    }
    std::string cursorAt(double x) {
        mouse.move({x, 350});
        frames(3);
        return input->get<Cursor>()->type();
    }
};

} // namespace

TEST_CASE_FIXTURE(Pointing, "the mouse cursor shows the tooltip under it, or that the input is locked") {
    app::AppConfig::mobileOS = "";
    CursorCreator::addMouseCursor(input, host, types);
    ToolTipCreator::addToEntity(door, ToolTipType::EXIT_UP, {.label = "UP"});
    shell->setDefaultCursor(ToolTipType::TARGET);
    const SystemPointer& pointer = stage->systemPointer;
    // Sheet and cursor may both be absent at first, hence the null checks. It waits until the
    // first image of the system's cursor is the one the sheet holds for the key.
    const auto shows = [&](const char* key) {
        return until([&] {
            const auto* frames = input->get<SpriteSheet>()->retrieve(key);
            return frames && pointer.cursor() && pointer.cursor()->frames[0] == frames->front()->pixels();
        });
    };
    const auto label = [&] { return engine->getNodeList<CursorLabelNode>()->head()->label->textField->text(); };

    mouse.move({300, 100});
    CHECK(shows("target_transparent"));
    mouse.press({300, 100});
    CHECK(shows("target"));
    mouse.release();
    mouse.move({600, 300});
    CHECK(shows("exitUp"));
    CHECK(pointer.cursor()->hotSpot == Point{8, 0});
    CHECK(label() == "UP");
    // A locked input outranks the door: wait replaces exitUp and the label goes, though the mouse
    // has not moved.
    SceneUtil::lockInput(host);
    CHECK(shows("wait"));
    CHECK(label() == "");
    SceneUtil::lockInput(host, false);

    mouse.move({300, 100});
    shell->setDefaultCursor(ToolTipType::NAVIGATION_ARROW);
    REQUIRE(until([&] { return input->has<NavigationArrow>(); }));
    // The arrow is a display object of its own, so the system's pointer is hidden meanwhile. Each
    // subcase is another way to lose the arrow, and after each the plain pointer has to be back.
    CHECK_FALSE(pointer.shown());
    SUBCASE("an unknown type") { shell->setDefaultCursor("nonsense"); }
    SUBCASE("switched off") { SceneUtil::hideCustomCursor(host); }
    SUBCASE("the scene ends") { host->remove(); }
    frames(2);
    CHECK(pointer.shown());
    CHECK_FALSE(pointer.cursor());
}

TEST_CASE_FIXTURE(Pointing, "the name of a door at the edge stays in the picture") {
    app::AppConfig::mobileOS = "";
    CursorCreator::addMouseCursor(input, host, types);
    ToolTipCreator::addToEntity(door, ToolTipType::EXIT_UP, {.label = "Harbour"});
    // The mouse and the stage bounds are measured after scaling, Spatial before it, hence the
    // product. The door's centre lies exactly on the right edge, where a name beside the pointer
    // would run out of the picture.
    const double edge = shell->viewportWidth * shell->viewportScale;
    door->get<Spatial>()->x = shell->viewportWidth;
    mouse.move({edge - 2, 300});
    const TextField& name = *engine->getNodeList<CursorLabelNode>()->head()->label->textField;
    REQUIRE(until([&] { return name.text() == "Harbour"; }));
    frames(60);
    CHECK(name.stageBounds().right() <= edge + 0.5);
}

TEST_CASE_FIXTURE(Pointing, "the mouse cursor is a hand over an answer only while somebody waits for it") {
    app::AppConfig::mobileOS = "";
    CursorCreator::addMouseCursor(input, host, types);
    const auto key = [&](double x) { return Thing(ButtonCreator::createButtonEntity(tileAt(x), host)); };
    const std::vector<Thing> keys{key(100), key(300)};
    CHECK(cursorAt(150) != ToolTipType::CLICK);
    // The hand depends on this race: the same spot gave none before it existed. The tap at 350
    // hits the second key, so the winner is 1, and with the race over both keys lose the hand.
    const Race answer = anyTapped(keys);
    CHECK(cursorAt(150) == ToolTipType::CLICK);
    mouse.tap({350, 350});
    frames(2);
    CHECK(answer.winner() == 1);
    CHECK(cursorAt(150) != ToolTipType::CLICK);
    CHECK(cursorAt(350) != ToolTipType::CLICK);
}

TEST_CASE_FIXTURE(Pointing, "the mouse cursor is a hand over a card's button as long as that is on the screen") {
    app::AppConfig::mobileOS = "";
    CursorCreator::addMouseCursor(input, host, types);
    const Ref<Clip> art = tileAt(100);
    ButtonCreator::createStandardButton(art, host, {host.get(), [] {}});
    CHECK(cursorAt(150) == ToolTipType::CLICK);
    // Only the art is taken off the screen; the test does not remove the button's entity.
    art->removeFromParent();
    CHECK(cursorAt(150) != ToolTipType::CLICK);
}

TEST_CASE_FIXTURE(Pointing, "on touch an icon shows once each time it wakes, while the player is near but not at it") {
    host->addChildGroup(make<ToolTipView>(host->groupContainer, types));
    const Ref<Entity> toolTip = ToolTipCreator::addToEntity(door, ToolTipType::EXIT_UP, {.label = "Harbour"});
    const Ref<Display> icon = toolTip->get<Display>();
    const auto alphaAt = [&](double x, int count = 30) {
        player->get<Spatial>()->x = x;
        frames(count);
        return icon->alpha;
    };
    REQUIRE(until([&] { return icon->displayObject; }));
    // With the door at 600, the player is too far away at 100 and too near at 550. 400 is right,
    // but not while the input is locked. None of these three uses up the one showing.
    CHECK(alphaAt(100) == 0);
    CHECK(alphaAt(550) == 0);
    SceneUtil::lockInput(host);
    CHECK(alphaAt(400) == 0);
    SceneUtil::lockInput(host, false);
    CHECK(alphaAt(400) == 1);
    picture("tooltip");
    // The icon goes by itself although the player stays where he is.
    CHECK(alphaAt(400, 150) == 0);
    CHECK(alphaAt(100) == 0);
    // Leaving and coming back is not enough; the tooltip has to sleep and wake before it shows
    // again.
    CHECK(alphaAt(400) == 0);
    toolTip->sleeping = true;
    frames(12);
    toolTip->sleeping = false;
    CHECK(alphaAt(400) == 1);
}

TEST_CASE_FIXTURE(Pointing, "the navigation arrow points from the finger to the walking player, and fades on release") {
    CursorCreator::addMobileNavCursor(input, host);
    REQUIRE(until([&] { return input->has<NavigationArrow>(); }));
    MotionControl* control = player->add<MotionControl>();
    control->moveToTarget = control->inputActive = true;
    struct Case {
        Point finger;
        const char* frame;
        double rotation;
    };
    // The player stands at 100, 300. From 200, 200 he is 100 to the left and 100 down, an angle of
    // 135; from 110, 600 he is 10 to the left and 300 up, which is 268.09. Sideways the arrow lies
    // flat: the line from 900, 340 would come to about 183, but 180 is expected. At 10 off both
    // ways the frame is none, yet the rotation still follows.
    for (const Case& c : {Case{{900, 340}, "side", 180},
                          {{20, 300}, "side", 0},
                          {{200, 200}, "up", 135},
                          {{110, 600}, "down", 268.09},
                          {{110, 310}, "none", 225}}) {
        CAPTURE(c.frame);
        finger.press(c.finger);
        frames(70);
        CHECK(arrow()->currentFrame() == arrow()->frameOf(c.frame));
        CHECK(double(input->get<Spatial>()->rotation) == doctest::Approx(c.rotation).epsilon(0.001));
        CHECK(arrow()->alpha() == 1);
        if (c.finger.x == 900) CHECK(arrow()->child<Clip>("base")->scaleX() == 7);
        finger.release();
    }
    control->inputActive = false;
    frames(6);
    CHECK(arrow()->alpha() == 0);
}
