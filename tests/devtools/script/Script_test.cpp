/*
 * Plays scripts in a small scene and checks both the input that reaches its objects and the report
 * of a failure. PorchGame is the driver as well as the game: play() writes the script to disk,
 * asks for the Porch scene and runs the script's first session, which returns an empty text on
 * success. The objects note their events in the static Porch::log, and static flags make the scene
 * hang or leak.
 */
#include "devtools/script/Script.h"

#include "devtools/script/vocabulary.h"
#include "engine/systems/RenderSystem.h"
#include "support/box.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

using namespace devtools;

namespace {

// A scene with a door, a mat under a lid, a hidden key and a tree outside the screen.
struct Porch : Scene {
    static inline std::string log;
    static inline bool neverReady = false, leaks = false;
    static inline std::vector<Ref<Object>> leaked;

    void load() override {
        place("door", {100, 100, 100, 100});
        place("mat", {300, 100, 50, 50});
        // Later objects lie above earlier ones. The lid spans 290 to 360 and 90 to 160, so no
        // point of the mat is free. The plug covers the ring's centre at 650, 150 but leaves a rim
        // of 20 around it, where the ring can still be tapped.
        place("lid", {290, 90, 70, 70});
        place("key", {500, 100, 50, 50})->setVisible(false);
        place("tree", {5000, 100, 50, 50});
        place("ring", {600, 100, 100, 100});
        place("plug", {620, 120, 60, 60});
        // The static list keeps this container alive after its scene has gone, which is what
        // checkLeaks has to notice.
        if (leaks) leaked.push_back(make<Container>());
        addSystem<RenderSystem>(); // It also takes the art of removed entities out of the display tree.
        on("freeze", &Porch::freeze);
        if (!neverReady) loaded();
    }
    Container* place(const std::string& name, Rectangle area) {
        Container* object = groupContainer->add(box(area));
        object->setName(name);
        object->input(InputKind::Click).add(this, &Porch::note, "click:" + name);
        object->input(InputKind::Up).add(this, &Porch::note, "up:" + name);
        // Only one object listens for keys, so each key is noted once.
        if (name == "door") object->input(InputKind::KeyDown).add(this, &Porch::note, "key");
        return object;
    }
    void note(const std::string& text) { log += text + ' '; }
    Story freeze() {
        // The lock lasts as long as this local does, and the endless loop never lets it go out of
        // scope.
        const auto locked = lockControls();
        for (;;) await(wait(1));
    }
};
void describe(ClassOf<Porch>& c) { c.named("game.scenes.test.porch.Porch").kind(Kind::Scene); }

const ScriptCommands porchCommands{
    {"warn", [](Script&, Arguments& words) { warning("{}", words.word()); }},
    {"freeze", [](Script& script, Arguments&) { script.shellApi->triggerEvent("freeze"); }},
};

struct PorchGame : SteppedDriver, SceneGame {
    PorchGame() {
        registerClasses<Porch>();
        scenes->loadingTransitionClass = nullptr;
        // Cleared here and not in the destructor, so a test can still read the log of a game that
        // is already gone.
        Porch::log.clear();
        frames(5); // Preloading the interface's sounds fails here, and must do so before the script starts.
    }
    ~PorchGame() override {
        Porch::neverReady = Porch::leaks = false;
        Porch::leaked.clear();
    }
    void runFrame() override {
        SteppedDriver::runFrame();
        // Each frame moves the engine on by a fixed step, whatever time has really passed; 30 s of
        // engine time are 1800 frames.
        engine->update(1. / 60);
    }

    std::string play(const std::string& text) {
        put(root / "porch.txt", text);
        shell->loadScene(&classOf<Porch>);
        const ScriptSettings settings{.path = "porch.txt", .pictureFolder = root};
        return make<Script>(make<app::Shell>(stage, shell), *this, settings)
            ->play(ScriptFile::read(root / "porch.txt")->sessions[0]);
    }
};

} // namespace

TEST_CASE("a script's gestures arrive as real input") {
    // A tap on a name looks for a point where the object is uncovered, whereas "tap at" presses
    // the centre and here hits the plug. A drag ends over the lid without a click, as the press
    // began on the door. In the last row the expected warning doesn't fail the script.
    for (const auto& [text, log] : {
             std::pair<std::string, std::string>{"# A comment.\n\ntap door # Another.", "up:door click:door "},
             {"tap 150 150", "up:door click:door "},
             {"tap ring", "up:ring click:ring "}, // Its centre is covered.
             {"tap at ring", "up:plug click:plug "},
             {"drag door lid", "up:lid "},
             {"key Enter\nkey a", "key key "},
             {"warn \"no clip\"\nexpect warning \"no clip\"\nexpect not visible key\ncheckLeaks", ""},
         }) {
        CAPTURE(text);
        CHECK(PorchGame().play(text) == "");
        CHECK(Porch::log == log);
    }
}

TEST_CASE("a bad script fails with its line, the reason and a picture") {
    // Hidden objects are reported like unknown names, but one outside the screen is told apart. A
    // covered object is waited for, and the report then names what covers it. "expect" judges at
    // once, while "until" goes on trying for the time it is given.
    for (const auto& [text, reason] : {
             std::pair<std::string, std::string>{"fly", "no such command"},
             {"wait soon", "\"soon\" is not a number"},
             {"wait 1 2", "\"2\" is not expected"},
             {"tap \"Yes", "closing quote"},
             {"tap dor", "\"dor\" is not on screen"},
             {"tap key", "\"key\" is not on screen"},
             {"tap tree", "\"tree\" is off screen"},
             {"tap mat", ".lid (waited 30 s)"},
             {"expect sunny", "no condition \"sunny\""},
             {"expect event rain", "does not hold"},
             {"expect warning thunder", "does not hold"},
             {"until event rain within 3", "did not hold within 3 s"},
             {"warn thunder", "warning: Porch: thunder"},
             {"picture no/such/folder.png", "cannot write"},
         }) {
        CAPTURE(text);
        PorchGame game;
        // The wait puts the faulty line second, hence ":2:" in the report. The tap after it must
        // never run, so the log stays empty.
        const std::string report = game.play("wait 0.1\n" + text + "\ntap door");
        CAPTURE(report);
        CHECK(report.find("porch.txt:2: FAILED") != report.npos);
        CHECK(report.find(reason) != report.npos);
        CHECK(std::filesystem::exists(game.root / "porch-failed.png"));
        CHECK(Porch::log == "");
    }
}

TEST_CASE_FIXTURE(PorchGame, "a script notices a scene that is stuck or leaks") {
    const auto failsWith = [&](const char* text, const char* reason) {
        const std::string report = play(text);
        CAPTURE(report);
        CHECK(report.find(reason) != report.npos);
    };
    // doctest runs the case anew for each subcase, with a new fixture, so a flag set in one
    // doesn't reach the next.
    SUBCASE("never ready") {
        Porch::neverReady = true;
        failsWith("wait 1", "the scene did not get ready");
    }
    SUBCASE("a timeout lists the stories") { failsWith("freeze\nuntil free", "waiting story: Porch Script_test.cpp:"); }
    SUBCASE("locked for the random player") { failsWith("freeze\nrandom 100", "locked for 60 s"); }
    SUBCASE("leaking") {
        Porch::leaks = true;
        failsWith("checkLeaks", "leaks 1 platform::Container");
    }
}
