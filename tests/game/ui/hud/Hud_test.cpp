/*
 * Plays a test level through its HUD: opening and closing it, its screens, new cards, popups, and
 * what is left in memory afterwards. A case builds a HudLevel, enters it and then alternates taps
 * with play(seconds), because animations and loading need time to pass. An open HUD pauses the
 * scene. Two helpers hold the rules: checkThrown for a finished opening and checkAtRest for a
 * finished closing, which therefore comes after enough play for the buttons to be hidden again.
 */
#include "engine/managers/SoundManager.h"
#include "game/components/timeline/Timeline.h"
#include "game/components/ui/Button.h"
#include "game/data/profile/ProfileData.h"
#include "game/ui/hud/ReportCard.h"
#include "game/ui/popup/EndPopup.h"
#include "game/util/SceneUtil.h"
#include "platform/base/census.h"
#include "support/hudLevel.h"

#include <fmt/core.h>
#include <random>

using namespace game;

namespace {

// Measured from the right so that checkThrown fits any window: in a viewport 960 wide, Map with
// its 280 stands at x 680.
const std::pair<const char*, double> editionSlots[] = {
    {"Inventory", 120}, {"Costumizer", 200}, {"Map", 280}, {"Star", 360}}; // From the right edge.

// Its callers run it before enter(). act1 carries the position where the local map's test expects
// the player to arrive, act2 has none, and act3 is not listed.
void installFamilyMap(HudLevel& level) {
    level.put(level.content / "assets/scenes/test/map.swf", level.get(level.built / "assets/scenes/family/map.swf"));
    level.put(
        level.content / "data/scenes/test/map.xml",
        "<map><scenes><act><id>act1</id><classPath>game.scenes.test.level.Level</classPath><x>900</x><y>600</y></act>"
        "<act><id>act2</id><classPath>game.scenes.test.level.Level</classPath></act></scenes></map>");
}

// Also catches a closing that got stuck halfway: a scene left paused, a screen still open, the HUD
// button still turned or above the picture, or a thrown button left visible.
void checkAtRest(HudLevel& level) {
    CHECK_FALSE(level.hud()->isOpen());
    CHECK_FALSE(level.scene()->paused());
    CHECK(level.hud()->children().empty());
    CHECK(level.artOf(level.hud()->getButtonById("Hud"))->rotation() == 0);
    CHECK(level.artOf(level.hud()->getButtonById("Hud"))->stageBounds().top() > 0);
    for (const auto& [name, inset] : editionSlots)
        CHECK_FALSE(level.artOf(level.hud()->getButtonById(name))->visible());
}

void checkThrown(HudLevel& level) {
    CHECK(level.scene()->paused());
    for (const auto& [name, inset] : editionSlots) {
        const Ref<DisplayObject> button = level.artOf(level.hud()->getButtonById(name));
        CHECK(button->visible());
        CHECK(button->x() == doctest::Approx(level.shell->viewportWidth - inset));
        CHECK(button->y() == 45);
        CHECK(button->scaleX() == 1);
    }
}

} // namespace

TEST_CASE("the HUD throws its buttons out over the paused scene, and a tap on the dark pulls them back") {
    for (const Point window : {Point{1024, 768}, Point{1280, 720}, Point{1680, 720}})
        for (const auto device : {HudLevel::TOUCH, HudLevel::MOUSE}) {
            HudLevel level(device, window);
            level.enter();
            const Point stood = level.position();
            level.openMenu();
            checkThrown(level);
            level.picture(fmt::format("hud-{}-{}", window.x, +device));
            level.tapScreen(window * 0.5);
            // Checked before any time is played: the scene runs again at once, and the second that
            // follows is for the buttons.
            CHECK_FALSE(level.scene()->paused());
            level.play(1);
            checkAtRest(level);
            // The tap that closes belongs to the HUD and must not set the player walking.
            CHECK(level.position() == stood);
        }
}

TEST_CASE("a HUD that is closed at any moment of its opening opens properly the next time") {
    HudLevel level;
    level.enter();
    // One level serves for all five moments, so what a broken opening leaves behind would also
    // show in the next round. 0.0 closes the HUD before any time is played.
    for (const double seconds : {0.0, 0.05, 0.12, 0.3, 1.0}) {
        CAPTURE(seconds);
        level.hud()->openHud();
        level.play(seconds);
        level.hud()->openHud(false);
        level.play(1);
        checkAtRest(level);
        level.openMenu();
        checkThrown(level);
        level.hud()->openHud(false);
        level.play(1);
    }
}

TEST_CASE("a double tap on the HUD opens it, and another one closes it") {
    HudLevel level;
    level.enter();
    for (const bool open : {true, false}) {
        level.tapButton("Hud");
        // Two taps 0.15 s apart count as one. If both counted, the HUD would end as it began.
        level.play(0.15);
        level.tapButton("Hud");
        level.play(1);
        CHECK(level.hud()->isOpen() == open);
    }
}

TEST_CASE("the scene runs again after any series of hasty taps on the HUD and its screens") {
    HudLevel level;
    installFamilyMap(level);
    level.enter();
    level.giveCards(15);
    // The fixed seed makes a failing round repeatable. Plain remainders are used because the
    // results of the standard distributions may differ between libraries.
    std::mt19937 random(5);
    for (int round = 0; round < 12; ++round) {
        CAPTURE(round);
        for (int tap = 0; tap < 40; ++tap) {
            // One tap in three goes to x 910, the others anywhere from 560 to 959. Three in four
            // land at y 45, the height of the thrown buttons, the rest from 130 to 629. The pauses
            // stay below half a second, so that taps can fall into running animations.
            const double x = random() % 3 ? 560 + random() % 400 : 910;
            level.tapScreen({x, random() % 4 ? 45.0 : 130.0 + random() % 500});
            level.play(random() % 30 / 60.0);
        }
        level.hud()->openHud(false);
        level.play(2);
        checkAtRest(level);
    }
}

TEST_CASE("a popup that belongs to the running scene stands still under the open HUD") {
    HudLevel level;
    level.draw("clock.swf", "<g id='content'><rect width='50' height='50'/></g>");
    level.enter();
    const auto clock = level.scene()->open<Popup>(Popup::Spec{.art = "clock"});
    // Keeps the scene running under the popup, so the pause seen below can only come from the HUD.
    clock->pauseParent = false;
    REQUIRE(level.within(1, [&] { return clock->isReady(); }));
    CHECK_FALSE(level.scene()->paused());
    level.openMenu();
    CHECK(clock->paused());
    level.hud()->openHud(false);
    level.play(1);
    CHECK_FALSE(clock->paused());
}

TEST_CASE("a hidden button stays inside and does not hold up the others") {
    HudLevel level;
    level.enter();
    level.hud()->hideButton("Map");
    level.hud()->disableButton("Star");
    level.openMenu();
    CHECK_FALSE(level.artOf(level.hud()->getButtonById("Map"))->visible());
    // A disabled button takes no tap: no screen opens, and the HUD can still be closed.
    level.tapButton("Star");
    CHECK(level.hud()->children().empty());
    level.tapButton("Hud");
    level.play(1);
    checkAtRest(level);
}

TEST_CASE("a new card flies into the corner, which flashes, and the inventory's button glints once") {
    HudLevel level;
    level.enter();
    level.writeCard("test", "Train ticket", "train");
    const Ref<Container> row = level.hud()->screen->child<Container>("topRow");
    // The flash is added behind the buttons of the row, so the count before it came is its index
    // later.
    const int buttons = row->numChildren();
    const Done given = level.scene()->give("Train ticket");
    level.play(0.4);
    level.picture("card-spins");
    level.tapButton("Hud");
    CHECK_FALSE(level.hud()->isOpen());
    level.play(1);
    level.picture("card-shown");
    REQUIRE(level.within(3, [&] { return row->numChildren() > buttons; }));
    level.play(0.3);
    CHECK(row->childAt(buttons)->alpha() > 0.8);
    level.picture("card-flash");
    REQUIRE(level.ends(given));
    level.play(0.5);
    CHECK(row->numChildren() == buttons);
    checkAtRest(level);

    level.tapButton("Hud");
    level.play(0.9);
    level.picture("hud-glint");
    CHECK(row->child<Clip>("inventoryBtn.glint_mc")->currentFrame() > 1);
    // Opening the HUD uses up the profile's flag, so one card makes the button glint once.
    CHECK_FALSE(level.shell->currentProfile()->newInventoryCard);
}

TEST_CASE("the report card shows the best star of each kind, and its own button closes it") {
    HudLevel level;
    level.enter();
    level.shell->islandName = "Family";
    level.shell->currentProfile()->avatarFirstName = "Friendly";
    level.shell->currentProfile()->avatarLastName = "Butterfly";
    for (const char* event : {"got_gold_star_3", "got_silver_star_3", "got_silver_star_2"})
        level.shell->completeEvent(event);
    level.openMenu();
    level.tapButton("Star");
    level.play(1);
    level.picture("report-card");
    const Ref<Clip> card = level.group<ReportCard>("reportCard")->content;
    CHECK(card->child<TextField>("island")->text() == "Family Island");
    // Gold and silver were both won for 3, and gold counts. Nothing was won for 4, so that star
    // stays on its first frame.
    CHECK(card->child<Clip>("star3")->currentFrame() == card->child<Clip>("star3")->frameOf("gold"));
    CHECK(card->child<Clip>("star2")->currentFrame() == card->child<Clip>("star2")->frameOf("silver"));
    CHECK(card->child<Clip>("star4")->currentFrame() == 1);
    CHECK(card->child<Container>("playerPos")->height() > 80);

    level.tapButton("Inventory");
    // The Inventory button is dead while the report card is open. After Star has closed the card
    // it works, without the HUD being opened again.
    CHECK_FALSE(level.inventory());
    level.tapButton("Star");
    level.play(0.2);
    CHECK(level.hud()->children().empty());
    level.tapButton("Inventory");
    CHECK(level.inventory());
}

TEST_CASE("the local map leads to visited acts only") {
    HudLevel level(HudLevel::TOUCH, {1280, 720});
    installFamilyMap(level);
    level.enter();
    for (const char* event : {"visited_test_act1", "visited_test_act3"}) level.shell->completeEvent(event);
    level.openMenu();
    level.tapButton("Map");
    level.play(1.2);
    level.picture("local-map");
    // Weak, so that the test does not itself keep the old scene alive while the next one replaces
    // it.
    const Weak<Scene> before = level.shell->currentScene();
    const Ref<Clip> map = level.group<Popup>("localMap")->content;
    // act2 is in the file but was not visited, act3 was visited but is not in the file. Neither
    // may lead away.
    for (const char* closed : {"act2", "act3"}) level.tapOn(map->getChildByName(closed)); // The file lacks act3.
    level.play(2);
    REQUIRE(level.scene() == before.get());

    level.tapOn(map->getChildByName("act1"));
    REQUIRE(
        level.within(9, [&] { return level.scene() && level.scene() != before.get() && level.scene()->isReady(); }));
    CHECK(level.position().x == doctest::Approx(900));
    CHECK_FALSE(level.scene()->paused());
}

TEST_CASE("a screen whose art is missing leaves the scene running") {
    HudLevel level;
    // Only the inventory needs removing: the map's art is missing already, because this level does
    // not call installFamilyMap.
    std::filesystem::remove(level.content / "assets/ui/inventory/inventory.swf");
    level.enter();
    for (const char* button : {"Map", "Inventory"}) {
        level.openMenu();
        level.tapButton(button);
        level.play(1);
        // Nothing here closes the HUD after the tap, so it has to come back to rest by itself.
        checkAtRest(level);
    }
}

TEST_CASE("a message hides the HUD until its caller brings it back, and one confirmation shows at a time") {
    HudLevel level;
    level.enter();
    const auto ui = level.group<SceneUIGroup>("ui");
    const auto message = ui->showMessage("Well done!");
    level.play(1);
    CHECK(level.artOf(level.hud()->getButtonById("Hud"))->stageBounds().bottom() < 0);
    level.tapOn(message->screen->getChildByName("okButton"));
    SceneUtil::showHud(level.scene());
    level.play(1);
    checkAtRest(level);

    const Done cancelled;
    ui->askForConfirmation("Sure?", {}, cancelled.finisher());
    // This second question has no cancel handler. When closing the dialog below completes
    // cancelled, it was the first that was showing, and nothing shows after it, so the second was
    // not kept waiting either.
    ui->askForConfirmation("Really?");
    level.play(1);
    REQUIRE(ui->children().size() == 2);
    level.tapOn(level.artOf(ui->children().back()->getEntityById("closeButton")));
    level.play(1);
    CHECK(cancelled.isOver());
    CHECK_FALSE(ui->confirmationDialogIsShowing());
}

TEST_CASE("the end popup holds the scene until its button is pressed") {
    HudLevel level;
    level.enter();
    const auto end = level.scene()->open<EndPopup>();
    level.play(1);
    level.picture("end-popup");
    CHECK(level.scene()->paused());
    level.tapOn(end->content->getChildByName("btnClose"));
    level.play(0.7);
    CHECK_FALSE(level.scene()->paused());
}

TEST_CASE("the general HUD mutes the sound, asks before it leaves, and offers an action button") {
    HudLevel level;
    std::string row = "<g id='hudBtn' transform='translate(0 45)'><circle id='hudClosedBtn' r='30'/>"
                      "<circle id='hudOpenedBtn' r='30'/></g>";
    int x = -30;
    // x grows by 80 before it is printed, so settings stands at 50 and realms at 610.
    for (const std::string name : {"settings", "audio", "home", "friends", "map", "costumizer", "inventory", "realms"})
        row += fmt::format("<g id='{}Btn' transform='translate({} 45)'><circle r='30'/>{}</g>", name, x += 80,
                           name == "inventory" ? "<g id='glint_mc'/>" : "");
    level.draw("ui/hud/hud.swf",
               "<g id='topRow'>" + row + "</g><g id='bottomRow'><g id='actionButton'><circle r='30'/></g></g>");
    level.shell->islandManager()->hudGroupClass = nullptr;
    level.enter();
    const Ref<Hud> hud = level.hud();
    // The row above does contain this button; the HUD has taken it out.
    CHECK_FALSE(hud->screen->child<Clip>("topRow.realmsBtn"));

    // The second round shows that an action button can be offered again, with a new handler, after
    // it was removed.
    for (int use = 0; use < 2; ++use) {
        const Done tapped;
        hud->addActionButtonHandler(tapped.finisher());
        level.play(0.1);
        level.tapScreen({920, 600});
        CHECK(tapped.isOver());
        hud->removeActionButton();
        CHECK_FALSE(hud->getButtonById("Action"));
    }

    level.openMenu();
    CHECK(level.artOf(hud->getButtonById("Friends"))->x() == 520);
    level.tapButton("Audio");
    CHECK(Sound::masterVolume() == 0);
    level.play(0.5); // A double tap would count once.
    level.tapButton("Audio");
    CHECK(Sound::masterVolume() == 1);

    level.tapButton("Home");
    level.play(0.5);
    // The one child is the question before leaving. While it is up the Map button is disabled, and
    // the tap at 30, 600 dismisses it and lets the scene run.
    REQUIRE(hud->children().size() == 1);
    CHECK(hud->getButtonById("Map")->get<Button>()->isDisabled());
    level.tapScreen({30, 600});
    level.play(1);
    CHECK(hud->children().empty());
    CHECK_FALSE(level.scene()->paused());
}

TEST_CASE("opening and closing the HUD's screens leaves no object behind") {
    HudLevel level;
    installFamilyMap(level);
    level.enter();
    level.giveCards(15);
    // Opens and closes six screens, then counts the live objects of each class. Requiring one
    // child proves that a screen did open, without which the counts would say nothing. The two
    // seconds let it go before the census.
    const auto visitAll = [&] {
        for (const char* button : {"Inventory", "Map", "Star", "Global Map", "Settings", "Costumizer"}) {
            level.openMenu();
            level.tapButton(button);
            level.play(0.3);
            REQUIRE(level.hud()->children().size() == 1);
            level.hud()->openHud(false);
            level.play(2);
        }
        std::map<const Class*, int> counts;
        for (const ClassCount& count : census()) counts[count.of] = count.live;
        return counts;
    };
    // This first result is thrown away: objects that are made once and then kept would otherwise
    // look like a leak.
    visitAll();
    auto before = visitAll();
    // Any value of the variable, even 0, asks for 100 visits after the baseline. The loop makes
    // all but one of them, and the comparison below makes the last.
    const int rounds = std::getenv("LONG_TESTS") ? 100 : 3;
    for (int round = 1; round < rounds; ++round) visitAll();
    for (const auto& [type, live] : visitAll()) {
        INFO(shortName(*type));
        // A class missing from the baseline reads as 0 through operator[], so a single live object
        // of it fails. That access is also why before is not const. Fewer objects than before are
        // fine.
        CHECK(live <= before[type]);
    }
}
