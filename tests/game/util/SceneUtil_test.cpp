/*
 * Checks the helpers a scene uses for delays, input locks, icons and shared data files. The cases
 * start a game with an empty scene, and time passes only as they run frames, so durations can be
 * checked by counting them. Icons are found as children of the overlay container, and data files
 * are put straight into the shell's cache.
 */
#include "game/util/SceneUtil.h"

#include "app/AppConfig.h"
#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "game/components/input/Input.h"
#include "game/data/scene/SceneData.h"
#include "platform/data/classes.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

class Yard : public Scene {};
// The scene is loaded by this name, so it has to be registered before loadScene is called.
void describe(ClassOf<Yard>& c) { c.named("game.scenes.test.yard.Yard").kind(Kind::Scene); }

// A game that has the empty scene open and ready. The icons' art is written to disk before the
// scene loads, so that the helpers can find it later.
struct Home : SceneGame {
    Home() {
        registerClasses<Yard>();
        AppConfig::mobileOS = AppConfig::ANDROID;
        for (const char* icon : {"load_wheel", "saving"})
            put(content / "assets/ui/general" / (std::string(icon) + ".swf"),
                art::writeClip(
                    *art::readSvg("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9' data-frames='16'>"
                                  "<rect width='9' height='9'/></svg>")));
        shell->loadScene("game.scenes.test.yard.Yard");
        REQUIRE(until([&] { return scene() && scene()->isReady(); }));
    }
    const Ref<Scene>& scene() const { return scenes->currentScene(); }
    int icons() const { return shell->screenManager()->overlayContainer->numChildren(); }
    // The setting is static and would otherwise leak into the cases that run after this one.
    ~Home() { AppConfig::mobileOS.clear(); }
};

struct Diary : Object {
    int times = 0;
    void note() { ++times; }
};

} // namespace

TEST_CASE("a delay counts the time of its group, and never ends within the call") {
    Home home;
    const Ref<Diary> diary = make<Diary>();
    SceneUtil::delay(home.scene(), 0, {diary.get(), &Diary::note});
    CHECK(diary->times == 0);
    home.frames(1);
    CHECK(diary->times == 1);

    SceneUtil::delay(home.scene(), 1, {diary.get(), &Diary::note});
    // Stopped at once, so of these two delays just the first may write into the diary.
    SceneUtil::delay(home.scene(), 1, {diary.get(), &Diary::note})->stop();
    home.frames(50);
    home.scene()->pause();
    // The 50 frames before the pause and the 11 after it make up the second; the 100 in between
    // don't count.
    home.frames(100);
    CHECK(diary->times == 1);
    home.scene()->unpause();
    home.frames(11);
    CHECK(diary->times == 2);
}

TEST_CASE("a wheel turns for as long as the input is locked; the save icon plays once") {
    Home home;
    SceneUtil::lockInput(home.scene());
    home.frames(1);
    SceneUtil::lockInput(home.scene(), false);
    home.frames(30); // the art has come meanwhile
    // The lock was over before the art had loaded, so a wheel that comes late must not be put up.
    CHECK(home.icons() == 0);
    SceneUtil::timedLockInput(home.scene(), true, false, 1);
    home.frames(30);
    CHECK(home.icons() == 1);
    CHECK(home.shell->screenManager()->overlayContainer->childAt(0)->rotation() != 0);
    home.frames(31);
    CHECK(home.icons() == 0);

    SceneUtil::createSaveIcon(home.scene());
    // A second request while the first is still loading adds no second icon.
    SceneUtil::createSaveIcon(home.scene());
    REQUIRE(home.until([&] { return home.icons() > 0; }));
    CHECK(home.icons() == 1);
    home.frames(40);
    CHECK(home.icons() == 0);
}

TEST_CASE("a file that scenes share joins the scene's own, which stays as it is") {
    Home home;
    Scene& yard = *home.scene();
    yard.sceneData = make<SceneData>();
    // The first path lacks the data folder and the second has it; both must be found. The third
    // names another file and plays no part.
    yard.sceneData->absoluteFilePaths = {"scenes/shared/dialog.xml", "data/scenes/test/dialog.xml",
                                         "scenes/x/hits.xml"};
    const auto keep = [&](const char* path, const char* text) { home.shell->setCache(path, Xml::read(text)); };
    const auto merged = [&](DataUtils::Merge mode) {
        std::string all;
        for (const Xml& npc : SceneUtil::mergeSharedData(yard, "dialog.xml", mode).children()) all += npc.text() + " ";
        return all;
    };
    CHECK(merged(DataUtils::Merge::Combine).empty());
    keep("data/scenes/shared/dialog.xml", "<d><npc id='rita'>hello</npc></d>");
    keep("data/scenes/test/dialog.xml", "<d><npc id='zak'>hey</npc></d>");
    CHECK(merged(DataUtils::Merge::Combine) == "hello hey ");
    keep("data/scenes/test/yard/dialog.xml", "<d><npc id='zak'>boo</npc></d>");
    // The scene's own "zak" wins over the shared one, and "rita" is added from the other file.
    // Asking again gives the same, because the merge doesn't write into the cached file.
    CHECK(merged(DataUtils::Merge::Ignore) == "boo hello ");
    CHECK(merged(DataUtils::Merge::Ignore) == "boo hello ");
}
