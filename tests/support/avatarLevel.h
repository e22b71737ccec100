/*
 * Sets up a playable scene for tests and runs it frame by frame with simulated time. The
 * constructor copies the built content into the test's own folder and adds the managers; file()
 * and draw() then add what a test needs, and enter() writes the scene description from that and
 * loads it. From there on, each wait comes down to step(), which moves clock, loop and engine
 * together. Pointer calls take scene points and convert them to the stage at the moment of the
 * call.
 */
#pragma once
#include "app/AppConfig.h"
#include "art-compiler/writer/writer.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/abilities/SpecialAbilityManager.h"
#include "game/fsm/FSMControl.h"
#include "game/managers/TextManager.h"
#include "game/managers/VariantLibrary.h"
#include "game/scene/Character.h"
#include "game/scene/template/PlatformerGameScene.h"
#include "platform/data/classes.h"
#include "platform/input/Pointer.h"
#include "support/level.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

// A real platformer scene with the real avatar and the game's own art, 2000 wide, whose ground lies at y 600. A test
// writes its files, calls enter(), and plays it with a pointer.
struct AvatarLevel : SceneGame {
    template <class T> using Ref = platform::Ref<T>;
    using Point = platform::Point;

    // Opens two inherited members to tests and leaves out the scene's user interface.
    class Level : public game::PlatformerGameScene {
    public:
        using PlatformerGameScene::give, PlatformerGameScene::store;

    private:
        void addUI(platform::Container*) override {}
    };
    // Based on bool, so that a device can be used directly as the answer to whether it is touch.
    enum Device : bool { MOUSE, TOUCH };
    static constexpr double ground = 600;

    explicit AvatarLevel(Device device = MOUSE, double framesPerSecond = 60, Point window = {960, 640})
        : SceneGame(window.x, window.y),
          pointer(*stage, device ? platform::Pointer::Touch : platform::Pointer::Mouse),
          touch(device),
          frameTime(1 / framesPerSecond) {
        using namespace game;
        app::AppConfig::mobile = device;
        app::AppConfig::mobileOS = device ? app::AppConfig::ANDROID : "";
        // Registration lasts for the whole process, so only the first level made does it.
        if (!classOf<Level>.data) ClassOf<Level>().named("game.scenes.test.level.Level").kind(Kind::Scene);
        // The content lies beside the test program; the link to the running program works whatever
        // the current folder is.
        const auto built = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content";
        for (const char* folder :
             {"data/entity", "data/scenes/shared", "assets/entity", "assets/ui", "sound/effects"}) {
            std::filesystem::create_directories(content / folder);
            std::filesystem::copy(built / folder, content / folder, std::filesystem::copy_options::recursive);
        }
        shell->addManager(make<VariantLibrary>());
        shell->addManager(make<SpecialAbilityManager>());
        shell->addManager(make<TextManager>());
    }

    // The system name is shared by the whole process, so the next test must find it as it was.
    ~AvatarLevel() { app::AppConfig::mobileOS = systemBefore; }

    // Must come before enter(), which puts the collected names into the scene description.
    void file(const std::string& name, const std::string& xml) {
        put(content / "data/scenes/test/level" / name, xml);
        files += (files.empty() ? "" : ",") + name;
    }
    // The drawing is placed in a view of 2000 by 640, so its coordinates are those of the scene.
    void draw(const std::string& path, const std::string& svg) {
        put(content / "assets" / path,
            art::writeClip(
                *art::readSvg("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 2000 640'>" + svg + "</svg>")));
    }

    // Loads the scene, with these clips in its hit layer, and waits until the player stands at x 500.
    void enter(const std::string& hitClips = "") {
        // The ground is a bar from y 600 to 640 over the full width.
        draw("scenes/test/level/interactive.swf", "<rect y='600' width='2000' height='40'/>" + hitClips);
        put(content / "data/scenes/test/level/scene.xml",
            "<scene><data>" + (files.empty() ? "none.xml" : files) +
                "</data>"
                "<cameraLimits><left>0</left><top>0</top><right>2000</right><bottom>720</bottom></cameraLimits>"
                "<bounds><left>0</left><top>0</top><right>2000</right><bottom>600</bottom></bounds>"
                "<layers><layer id='interactive' "
                "hit='true'><asset>interactive.swf</asset><rate>1</rate></layer></layers>"
                "<player><defaultPosition><x>500</x><y>600</y></defaultPosition></player></scene>");
        // Remembered so that the wait below can tell the new scene from the old one, even if both
        // are of the same class.
        const platform::Weak<game::Scene> before = shell->currentScene();
        shell->loadScene(sceneClass, {.x = 500, .y = ground, .fadeIn = 0, .fadeOut = 0});
        REQUIRE(until([&] { return scene() && scene() != before.get() && scene()->isReady(); }));
        REQUIRE(within(3, [&] { return state() == "stand"; }));
        play(0.5);
    }

    // The cast is unchecked: use the result as a Level only while the current scene is one.
    Level* scene() const { return static_cast<Level*>(shell->currentScene().get()); }
    game::Character character(std::string_view id) const { return game::Character(game::thing(scene(), id)); }
    game::Character player() const { return {shell->player, "player"}; }
    Point position() const { return shell->player->get<engine::Spatial>()->position(); }
    Point velocity() const { return shell->player->get<engine::Motion>()->velocity; }
    std::string state() const { return std::string(shell->player->get<game::FSMControl>()->stateType()); }

    // --- Time
    void step() {
        // The clock counts whole milliseconds: at 60 frames a second it moves by 17, while the
        // engine gets the exact 1/60. The clock goes first, so that the loop finds what has come
        // due before the engine updates.
        platform::Clock::step(std::lround(frameTime * 1000));
        platform::Loop::pass();
        engine->update(frameTime);
        // A state is noted only when it differs from the last one, so staying in it adds nothing.
        // While a scene loads there may be no player yet.
        if (shell->player && shell->player->has<game::FSMControl>() && (visited.empty() || visited.back() != state()))
            visited.push_back(state());
    }
    void play(double seconds) {
        // The small margin absorbs rounding: six frames of 1/60 may sum to slightly less than 0.1
        // and would otherwise bring a seventh.
        for (double time = 0; time < seconds - 1e-9; time += frameTime) step();
    }
    // The condition is tested before each step and once more at the end, so one that already holds
    // costs no time. It should have no side effects, as it is asked again after it has come true.
    template <class F> bool within(double seconds, F&& condition) {
        for (double time = 0; time < seconds && !condition(); time += frameTime) step();
        return condition();
    }
    bool ends(const platform::Done& done, double seconds = 20) {
        return within(seconds, [&] { return done.isOver(); });
    }

    // --- The pointer, at points of the scene. One that is held stays where it is on the screen.
    void press(Point scenePoint) {
        if (!touch) { // A mouse is there before its button goes down.
            pointer.move(shell->sceneToStage(scenePoint));
            play(0.1);
        }
        // Converted anew, since the camera may have moved during the 0.1 seconds before.
        pointer.press(shell->sceneToStage(scenePoint));
    }
    void release() { pointer.release(); }
    void tap(Point scenePoint) {
        press(scenePoint);
        play(0.1);
        release();
        // One more frame, so that the game has handled the release when the tap returns.
        step();
    }

    platform::Pointer pointer;
    const bool touch;
    const double frameTime;
    // Initialised before the constructor's body runs, so it holds the name from before the change.
    const std::string systemBefore{app::AppConfig::mobileOS};
    // The names given to file(), joined by commas as the scene description lists them.
    std::string files;
    std::string sceneClass = "game.scenes.test.level.Level"; // What enter() loads; it must be of the same folder.
    std::vector<std::string> visited;                        // The player's states, in order.
};
