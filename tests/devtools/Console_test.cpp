/*
 * Drives the developer console as a person would, with keys and pointer, and reads its text fields
 * and the game's state afterwards. Developer builds a game with an open console; type() enters a
 * line, and answer() also returns what that line wrote. Most commands act at once, while loading a
 * scene, moving the camera and counting frames need the game to run on. Loft is the scene for
 * those: it has a camera and a player at 300, 200.
 */
#include "devtools/DevTools.h"

#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "engine/util/PerformanceUtils.h"
#include "game/components/motion/FollowTarget.h"
#include "game/data/ProxyUtils.h"
#include "game/data/scene/SceneData.h"
#include "game/group/CameraGroup.h"
#include "game/util/EntityUtils.h"
#include "platform/base/Error.h"
#include "platform/input/Keys.h"
#include "platform/input/Pointer.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

using namespace devtools;

namespace {

class Loft : public Scene { // with a camera, and somebody to look at
public:
    void loaded() override {
        sceneData = make<SceneData>();
        camera->setupScene(this);
        const Ref<Entity> layer = EntityUtils::createSpatialEntity(this, make<Container>(), groupContainer);
        layer->add<Id>(CameraGroup::LAYER_INTERACTIVE);
        shellApi->player = EntityUtils::createMovingEntity(this, make<Container>(), hitContainer().get());
        EntityUtils::position(shellApi->player, 300, 200);
        camera->setTarget(shellApi->player->get<Spatial>());
        // The base's part comes last, when the camera, its layer and the player are in place.
        Scene::loaded();
    }
    Ref<CameraGroup> camera = make<CameraGroup>();
};
void describe(ClassOf<Loft>& c) { c.named("game.scenes.test.loft.Loft").kind(Kind::Scene); }

struct Developer : SceneGame {
    Ref<DevTools> tools;
    Keys keys{*stage};

    Developer() {
        registerClasses<Loft>();
        // The console reads this when it is made. With this address it starts unlocked, so it has
        // to be set before open().
        app::AppConfig::applicationUrl = "app:/islands";
        // Lets a short name be completed: "loadScene loft" finds game.scenes.test.loft.Loft.
        shell->island = "test";
        open();
    }
    void open() {
        tools = shell->devTools = make<DevTools>(shell->screenManager()->devToolsContainer, shell);
        press(Key::GraveAccent);
    }
    void press(uint32_t key) { keys.press(key), keys.release(key); }
    void type(const std::string& line) {
        keys.type(line);
        press(Key::Enter);
    }
    // Counts from the third child, so 0 is the input. While the console is hidden the result is
    // null.
    Ref<TextField> field(int number) const { // input, output, errors; the two buttons lie behind them
        return shell->screenManager()->devToolsContainer->childAt<TextField>(number + 2);
    }
    // Empties the output first, so the result holds nothing older. It is read directly after Enter
    // and misses whatever a command writes in a later frame.
    std::string answer(const std::string& line) {
        field(1)->setText("");
        type(line);
        return field(1)->text();
    }
    std::string lastCommand() const {
        const Value::List& history = shell->longTermMemoryManager()->devCommandHistory();
        // The newest command stands first in the history.
        return history.empty() ? "" : history.front().text();
    }
};

} // namespace

TEST_CASE("the console answers, and remembers what it knew") {
    Developer game;
    ProxyUtils::permanentEvents.reset(); // of an island that was played before
    CHECK(game.field(1)->text().starts_with("Core 0214 "));
    // Each row holds the typed line, the beginning of the answer and the line expected in the
    // history. Lines are percent-decoded before they are run and remembered: "%68elp" becomes
    // "help", while "fly%2", with its escape cut short, gives nothing at all. A load that fails
    // over its class is still remembered, but one without a name is not. Command names are
    // case-sensitive, and a leading blank makes the name empty.
    for (const auto& [line, answer, remembered] : {
             std::tuple{"help", "*** Console Commands ***\n\n Enter a command", "help"},
             {"%68elp", "*** Console", "help"},
             {"loadScene%20Cellar%20test", "ERROR : game.scenes.test.cellar.Cellar is not a valid scene.",
              "loadScene Cellar test"},
             {"loadPopup game.scenes.test.loft.Loft", "ERROR : game.scenes.test.loft.Loft is not a valid Popup.",
              "loadPopup game.scenes.test.loft.Loft"},
             {"loadPopup game.scenes.custom.AdDoor", "ERROR : game.scenes.custom.AdDoor doesn't have",
              "loadPopup game.scenes.custom.AdDoor"},
             {"shellGet profileManager",
              "Invalid console usage : processShellGetCommand requires getter: profileManager & command: null to be "
              "specifiied.",
              "shellGet profileManager"},
             {"showAllEvents", "No permanent Events in island.xml.", "showAllEvents"},
             {"showAllScenes", "No scenes in IslandEvents.", "showAllScenes"},
             // Not known, or not done.
             {" help", "Unrecognized command : ''", ""},
             {"Help", "Unrecognized command : 'Help'", ""},
             {"Unrecognized", "", ""},
             {"fly%2", "", ""},
             {"setPart hair", "ERROR : setPart needs a type and an id", ""},
             {"shell", "ERROR : shell needs a name", ""},
             {"shell fly", "ERROR : ShellApi knows no \"fly\"", ""},
             {"completeEvent", "ERROR : ", ""},
             {"scene pause", "ERROR : ", ""},
             {"loadScene", "ERROR : loadScene needs a name", ""},
             {"saveScene", "ERROR : The player has no avatar", ""},
             {"freeCamera", "ERROR : ", ""},
         }) {
        CAPTURE(line);
        game.shell->longTermMemoryManager()->clearDevCommandHistory();
        // The command clearHistory locks the console, so after clearing the history each round
        // makes sure that it is open.
        game.tools->console->unlockConsole();
        const std::string text = game.answer(line);
        CHECK(text.substr(0, std::string_view(answer).size()) == answer);
        // An empty string is the beginning of any text, so the comparison above can't prove that
        // nothing was answered. This one does.
        CHECK(text.empty() == std::string_view(answer).empty());
        CHECK(game.lastCommand() == remembered);
        CHECK(game.field(0)->text().empty());
    }
}

TEST_CASE("commands change the running game") {
    Developer game;
    ShellApi& shell = *game.shell;
    // The zeros must survive: an argument that looks like a number stays text here. The second
    // event goes to "family" and so is missing from the plain list below, but clearEvents without
    // an argument removes it too.
    game.type("completeEvent 007");
    game.type("triggerEvent rain true true family");
    CHECK(shell.checkEvent("007"));
    CHECK(shell.checkEvent("rain", "family"));
    CHECK(game.answer("showEvents") == "Completed Events : \n007");
    game.type("removeEvent 007");
    CHECK(game.answer("showEvents") == "No Completed Events.");
    game.type("clearEvents");
    CHECK(game.answer("showEvents family") == "No Completed Events.");

    game.type("getItem lamp store");
    // Getting an item that is already held is reported as no change. The lamp is kept under
    // "store", so the plain list shows only the 5.
    CHECK(game.answer("getItem lamp store") == "Nothing has changed.");
    game.type("shell getItem 5");
    CHECK(shell.checkHasItem("lamp", "store"));
    CHECK(game.answer("showItems") == "Current Items : \n5");
    game.type("removeItem lamp store");
    CHECK(game.answer("showItems store") == "No Items.");
    // Enough names to need several lines: a short list has one line break, after its heading, and
    // this one must be wrapped to stay within the viewport.
    for (int i = 0; i < 200; ++i) shell.getItem("pebble" + std::to_string(i));
    const std::string items = game.answer("showItems");
    CHECK(std::ranges::count(items, '\n') > 5);
    CHECK(items.find("pebble1, pebble2") != items.npos);
    CHECK(game.field(1)->width() <= shell.viewportWidth - 10);

    // Fractions are cut off, not rounded, and a word that is no number counts as 0.
    game.type("setQualityLevel 75.9");
    CHECK(PerformanceUtils::qualityLevel == 75);
    game.type("setQualityLevel high");
    CHECK(PerformanceUtils::qualityLevel == 0);
    game.type("setLanguage br");
    CHECK(shell.preferredLanguage() == "br");
    game.type("setGuest");
    CHECK(shell.currentProfile()->isGuest);
    game.type("shellGet profileManager create rita true");
    CHECK(shell.currentProfile()->login == "rita");
}

TEST_CASE("it is locked until the word is said, and after its memory was cleared") {
    Developer game;
    game.type("clearHistory");
    CHECK(game.lastCommand() == "clearHistory");
    // A locked console answers every line here alike and remembers none, not even the word that
    // opens it, whose case matters. That is why clearHistory is still the last command further
    // down.
    CHECK(game.answer("help") == "Dev console locked.");
    CHECK(game.answer("Frondale") == "Dev console locked.");
    CHECK(game.answer("frondale") == "Dev console unlocked!");
    CHECK(game.lastCommand() == "clearHistory");
    CHECK(game.answer("help").size() > 100);
    game.type("clearProfile");
    CHECK(game.answer("help") == "Dev console locked.");

    AppConfig::applicationUrl = "https://play.example";
    game.open(); // without a test address it stays so
    CHECK_FALSE(game.tools->console->unlocked());
}

TEST_CASE("the arrows walk through the commands of before") {
    Developer game;
    for (const char* line : {"setGuest", "showItems", "showEvents", "showEvents"}) game.type(line);
    std::string seen;
    // The repeated showEvents is kept once. Up goes back through showEvents, showItems and
    // setGuest, stays on that oldest line at the fourth press, and Down returns to showItems.
    for (const uint32_t key : {Key::Up, Key::Up, Key::Up, Key::Up, Key::Down}) {
        game.press(key);
        seen += game.field(0)->text() + ' ';
    }
    CHECK(seen == "showEvents showItems setGuest setGuest showItems ");
    // Enter runs the recalled line, and Down straight afterwards brings the same line back into
    // the input.
    game.press(Key::Enter);
    game.press(Key::Down);
    CHECK(game.field(0)->text() == "showItems");
}

TEST_CASE("what is written while it is hidden is lost, but an error opens it") {
    Developer game;
    ShellApi& shell = *game.shell;
    // The first line replaces the greeting and is prefixed with the class of its sender. The
    // second has no sender and, given false, goes below the first.
    shell.log("one", &*game.tools);
    shell.log("two", nullptr, false);
    CHECK(game.field(1)->text() == "DevTools :: one\ntwo");
    game.type("hide");
    CHECK_FALSE(game.field(0));
    shell.log("three");
    shell.logError("broken");
    CHECK(game.field(1)->text().find("three") == std::string::npos);
    CHECK(game.field(2)->text() == "ERROR :: broken");
    // Old errors are dropped from the top, by whole lines, so that the text stays under 230 high:
    // "broken" has gone, and the last line is still there.
    for (int i = 0; i < 60; ++i) shell.logError("line " + std::to_string(i), &*game.tools);
    CHECK(game.field(2)->textHeight() < 230);
    CHECK(game.field(2)->text().starts_with("ERROR :: DevTools :: line "));
    CHECK(game.field(2)->text().ends_with("\nERROR :: DevTools :: line 59"));
}

TEST_CASE("a scene is loaded by its name, and the camera leaves the player") {
    Developer game;
    const Ref<Console> console = game.tools->console;
    // Called directly, not typed, to get hold of the Answer: loading takes several frames, and its
    // over tells when it has ended.
    const Answer answer = console->processCommand("loadScene loft");
    CHECK_FALSE(answer.over.isOver());
    REQUIRE(game.until([&] { return answer.over.isOver(); }));
    const Ref<Loft> loft = dynamic_cast<Loft*>(game.scenes->currentScene().get());
    const Ref<Entity> player = game.shell->player;
    const Ref<Spatial> ofPlayer = player->get<Spatial>();
    // The pointer lies to the right of the player at 300, so whatever follows it gets a larger x.
    Pointer(*game.stage).move({900, 600});

    // The free camera follows a target of its own while the player stays put; the next call gives
    // it back to the player. With noClip it is the player who moves, and freeCamera then leaves
    // the camera on him.
    game.type("freeCamera 1");
    game.frames(5);
    CHECK(ofPlayer->x == 300);
    CHECK(loft->camera->target()->x > 300);
    game.type("freeCamera");
    CHECK(loft->camera->target() == ofPlayer);
    game.type("noClip 1");
    game.frames(5);
    CHECK(ofPlayer->x > 300);
    game.type("freeCamera");
    CHECK(loft->camera->target() == ofPlayer);
    CHECK(player->has<FollowTarget>()); // he still follows the pointer

    game.type("saveScene");
    CHECK(game.shell->currentProfile()->lastX == ofPlayer->x);
    // Saved with "::" before the class name, although the class is registered with a dot. The
    // program's start accepts this form as well.
    CHECK(game.shell->currentProfile()->scene == "game.scenes.test.loft::Loft");
    CHECK(game.answer("showEntityCount").find("total entities : ") != std::string::npos);
    // Once asked for, the count is written again when the number of entities changes, without
    // another command.
    game.field(1)->setText("");
    EntityUtils::createSpatialEntity(loft);
    game.frames(2);
    CHECK(game.field(1)->text().find("total entities : ") != std::string::npos);
}

TEST_CASE("the performance monitor takes the console's place, and a press doubles it") {
    Developer game;
    game.type("fps");
    const Ref<Container> layer = game.shell->screenManager()->devToolsContainer;
    REQUIRE(layer->numChildren() == 1);
    const Ref<DisplayObject> monitor = layer->childAt(0);
    game.frames(130);
    const std::string text = layer->childAt<Container>(0)->childAt<TextField>(0)->text();
    CHECK(text.find("FPS: 59 / 60\nMinute average: ") != text.npos);
    Pointer finger(*game.stage, Pointer::Touch);
    // Each tap switches between double and normal size.
    for (const double scale : {2, 1}) {
        finger.tap({10, 10});
        CHECK(monitor->scaleX() == scale);
    }
    // The key brings the console back, and a second fps removes the monitor but leaves the console
    // open.
    game.press(Key::GraveAccent);
    game.type("fps");
    CHECK_FALSE(monitor->parent());
    CHECK(game.field(0));
}
