/*
 * Starts the whole program against a small set of files on a test disk and checks which scene,
 * servers, packages and settings come out of it. Device owns the disk, the stage and the app: its
 * constructor writes the files, a test may then change or remove some, and start() sets the shell
 * going. From there the tests wait on the shell's state, on the file named by the last failed
 * step, or on the first scene. The last test needs no device and checks only the choice of a
 * server entry.
 */
#include "app/AppConfig.h"
#include "app/MobileApp.h"
#include "app/steps/steps.h"
#include "engine/managers/ScreenManager.h"
#include "engine/util/PerformanceUtils.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/DLCManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/SceneManager.h"
#include "game/managers/TextManager.h"
#include "game/proxy/ServerProxy.h"
#include "game/scene/Scene.h"
#include "game/scenes/start/startScreen/StartScreen.h"
#include "platform/base/Clock.h"
#include "platform/data/classes.h"
#include "platform/files/LocalStore.h"
#include "platform/input/Pointer.h"
#include "support/disk.h"
#include "support/online.h"
#include "support/traces.h"
#include "support/wait.h"
#include "support/zips.h"

#include <doctest/doctest.h>
#include <fmt/core.h>
#include <map>

using namespace app;

namespace {
struct PlainScene : Scene {};
void describe(ClassOf<PlainScene>& c) { c.named("game.scenes.test.plain.PlainScene").kind(Kind::Scene); }
struct LastScene : Scene {};
void describe(ClassOf<LastScene>& c) { c.named("game.scenes.test.last.LastScene").kind(Kind::Scene); }

// The test for missing files removes and breaks each of these in turn and expects the start to
// stop there. An entry added here must therefore be one without which the program can't start.
const std::map<std::string, std::string> files{
    {"data/dlc/islands.xml", R"(<a><b><p island="map" packagedFileState="localCompressed" files="map.misc"/>
                                      <p island="start" packagedFileState="uncompressed"/></b></a>)"},
    {"data/dlc/zipCheckSums.xml", "<a><item><file>map.misc</file><checkSum>1</checkSum></item></a>"},
    {"map.misc.zip", zipFile({{"data/scenes/map/sea.xml", "<sea/>"}})},
    {"data/game/mobile/comm.xml",
     R"(<a><config><host>home</host><port service="idm">1</port><port service="lrs">2</port>
                                        </config><host id="fileHost">files</host><host id="assetHost">http://127.0.0.1:9/</host></a>)"},
    {"data/game/mobile/game.xml", "<a><defaultScene>game.scenes.test.plain.PlainScene</defaultScene></a>"},
    {"style/styles.xml", R"(<a><b id="ui"><c id="hint"><size>9</size></c></b></a>)"},
};

// A device that holds the least with which the program starts.
struct Device : Object {
    Disk disk;
    Ref<Stage> stage = make<Stage>();
    Ref<MobileApp> app;
    std::string missing;

    Device() {
        registerClasses<PlainScene, LastScene>();
        for (const auto& [path, text] : files) disk.put(disk.content / path, text);
        // The desktop start reads its game.xml from the browser folder, so both files have to lie
        // there as well as under mobile.
        for (const std::string name : {"comm.xml", "game.xml"})
            disk.put(disk.content / "data/game/browser" / name, files.at("data/game/mobile/" + name));
    }
    ~Device() override {
        // The app goes first, then the loop's due work, and only then is the store written, while
        // the disk, declared before the other members, still exists. The AppConfig values are
        // static and would otherwise carry over into the next device.
        app = nullptr;
        Loop::runDue(); // what was asked for holds the store
        LocalStore::writeAll();
        AppConfig::mobile = AppConfig::ignoreDLC = false;
        AppConfig::assetHost.clear();
    }

    void start(Edition edition = Edition::Touch, bool baseSteps = false) {
        stage->windowSize = {960, 640};
        app = make<MobileApp>(stage, edition, baseSteps);
        app->shell()->stepFailed.add(this, &Device::failed);
        app->shell()->construct();
    }
    void failed(ShellStep& step) { missing = step.missing(); }
    bool starts() {
        return waitUntil([this] { return app->shell()->state() == Shell::Built; });
    }
    // Gives nullptr if either wait runs out. Otherwise the result is the scene's exact class,
    // which tests compare by address with classOf.
    const Class* firstScene() {
        const Ref<ShellApi> shellApi = app->shell()->shellApi;
        return starts() && waitUntil([&] { return shellApi->currentScene(); }) ? &shellApi->currentScene()->exactClass()
                                                                               : nullptr;
    }
    // Forgets the last name before it waits, so an earlier failure over the same file can't count
    // as a new one. The failure must be reported during the wait: one told before this call is
    // lost.
    bool failsFor(const std::string& file) {
        missing.clear();
        return waitUntil([&] { return missing == file; });
    }
};
} // namespace

TEST_CASE("the program starts, with the packages that every player needs") {
    const Ref<Device> device = make<Device>();
    device->start();
    CHECK(device->starts());
    ShellApi& shellApi = *device->app->shell()->shellApi;
    CHECK(shellApi.dlcManager()->isInstalled("map"));
    CHECK(device->disk.get(device->disk.storage / "data/scenes/map/sea.xml") == "<sea/>");
    CHECK(shellApi.screenManager()->overlayContainer->numChildren() == 0); // the picture has gone
    CHECK(PerformanceUtils::qualityLevel == 60);
    CHECK(dynamic_cast<game::ServerProxy&>(*shellApi.siteProxy()).host == "home");
    CHECK(shellApi.siteProxy()->fileHost() == "files");
    CHECK(shellApi.textManager()->getStyleData("ui", "hint")->size == 9);
    CHECK(shellApi.checkHasItem("quiz", "games"));
    // The touch edition opens with the start screen, although game.xml names PlainScene as the
    // default scene.
    CHECK(waitUntil(
        [&] { return dynamic_cast<game::start::StartScreen*>(shellApi.sceneManager()->currentScene().get()); }));
}

TEST_CASE("each child plays at their own picture quality") {
    const Ref<Device> device = make<Device>();
    device->start();
    REQUIRE(device->starts());
    game::ProfileManager& profiles = *device->app->shell()->shellApi->profileManager();
    const std::string first = profiles.active()->login;
    // The override belongs to the first login alone. Creating the second with true makes it the
    // active one, which stays at 60; going back to the first brings its 30 into effect.
    profiles.active()->qualityOverride = 30;
    profiles.create("second", true);
    CHECK(PerformanceUtils::qualityLevel == 60);
    profiles.setActiveLogin(first);
    CHECK(PerformanceUtils::qualityLevel == 30);
}

TEST_CASE("a missing or broken file is named, and another try goes on from there") {
    for (const auto& [path, text] : files) {
        CAPTURE(path);
        // The package lists are reported by one shared pattern, whichever of the two is at fault;
        // other files are reported by their own path.
        const std::string shown = path.starts_with("data/dlc") ? "data/dlc/*.xml" : path;
        const Ref<Device> device = make<Device>();
        std::filesystem::remove(device->disk.content / path);
        device->start();
        CHECK(device->failsFor(shown));
        const bool game = path.ends_with("game.xml");
        // The second failure is of another kind: the file is there but unusable. For game.xml that
        // is well-formed XML with an unknown scene, for the rest text that is neither XML nor a
        // zip.
        device->disk.put(device->disk.content / path, game ? "<a><defaultScene>Nowhere</defaultScene></a>" : "<broken");
        Pointer(*device->stage, Pointer::Touch).tap({480, 380});
        CHECK(device->failsFor(shown));
        device->disk.put(device->disk.content / path, text);
        const int64_t tapped = Clock::milliseconds(); // Sooner, it would be the half of a double tap.
        waitUntil([&] { return Clock::milliseconds() > tapped + 1000 * Press::doubleTapTime; });
        Pointer(*device->stage, Pointer::Touch).tap({480, 380});
        CHECK(device->starts());
    }
}

TEST_CASE("a player whom the hosting page knows goes on in the last scene, and a stale cookie is cleared") {
    for (const bool known : {true, false}) {
        // Declared before the device, so both are destroyed after it and still exist while the app
        // is taken down.
        const game::ServerStorage storage;
        game::TestPage page;
        const Ref<Device> device = make<Device>();
        device->start(Edition::Browser);
        const ValueMap everything{{"username", "bob"}, {"scene_name", "game.scenes.test.last::LastScene"}};
        // Waiting for an exact count shows that the program asks one thing at a time: it makes no
        // further call until the last is answered. A known player takes five answers, for counts 2
        // to 6; an unknown one gets two errors.
        for (size_t calls = 2; calls <= (known ? 6 : 3); ++calls) { // After "init", and up to the island's data.
            REQUIRE(waitUntil([&] { return page.calls.size() == calls; }));
            page.answer({known ? everything : ValueMap{{"error", "expired"}}});
        }
        CHECK(page.calls.front() == "init");
        CHECK(device->firstScene() == (known ? &classOf<LastScene> : &classOf<game::start::StartScreen>));
        CHECK(page.cookieValue.empty() != known);
    }
}

TEST_CASE("the base list loads the profile's scene, unless that is unusable or the game overrides it") {
    const std::string plain = "game.scenes.test.plain.PlainScene", last = "game.scenes.test.last.LastScene";
    const struct {
        std::string saved, forced;
        // In order: what follows the bar in a saved scene is ignored; a bare class name without
        // its package is unusable, as is an unknown class, and both fall back to the default; an
        // override wins over a usable saved scene.
        Class* expected;
    } cases[] = {
        {last + "|more", "", &classOf<LastScene>},
        {"LastScene", "", &classOf<PlainScene>},
        {"game.scenes.Nowhere", "", &classOf<PlainScene>},
        {plain, last, &classOf<LastScene>},
    };
    for (const auto& [saved, forced, expected] : cases) {
        CAPTURE(saved);
        const Ref<Device> device = make<Device>();
        device->disk.put(
            device->disk.content / "data/game/browser/game.xml",
            fmt::format("<a><defaultScene>{0}</defaultScene><overrideScene>{1}</overrideScene></a>", plain, forced));
        device->start(Edition::Desktop, true);
        // No device holds this file at first, so the start halts here with a profile already in
        // place. That leaves time to set the saved scene before the file is supplied and a tap
        // lets the start go on.
        REQUIRE(device->failsFor("data/game/comm.xml"));
        device->app->shell()->shellApi->currentProfile()->scene = saved;
        device->disk.put(device->disk.content / "data/game/comm.xml", "<a><testHost>127.0.0.1:1</testHost></a>");
        Pointer(*device->stage, Pointer::Touch).tap({480, 380});
        CHECK(device->firstScene() == expected);
    }
}

TEST_CASE("on the desktop there are no packages") {
    const Ref<Device> device = make<Device>();
    device->start(Edition::Desktop);
    CHECK(device->starts());
    CHECK_FALSE(device->app->shell()->shellApi->dlcManager());
    CHECK(AppConfig::platformType() == "desktop");
}

TEST_CASE("the program's address chooses its servers") {
    const auto entry = [](const std::string& id, const std::string& match = "") {
        const std::string attribute = match.empty() ? "" : " match=\"" + match + '"';
        return "<config id=\"" + id + '"' + attribute + "><host>" + id + "</host><scheme/></config>";
    };
    AppConfig::applicationUrl = "app:/islands";
    // With the address "app:/islands": a single entry is taken even if its pattern doesn't match;
    // otherwise the last matching entry wins, so "b" beats two earlier matches because "isl"
    // occurs in the address. If nothing matches, the entry called default is used, and without one
    // the host is that of the empty outer element.
    for (const auto& [entries, host] : {
             std::pair{entry("single", "elsewhere"), "single"},
             {entry("default") + entry("production", "^web") + entry("tablet", "^app:"), "tablet"},
             {entry("default") + entry("production", "^web"), "default"},
             {entry("a", "app") + entry("production", "app") + entry("b", "isl"), "b"},
             {entry("production") + entry("development", "app"), "development"},
             {entry("a", "web") + entry("b", "web"), ""},
             {std::string(), ""},
         }) {
        CAPTURE(entries);
        const DataStoreHost store = QVSetupCommunications::selectDataStore(Xml::read("<a>" + entries + "<host/></a>"));
        CHECK(store.host == host);
        // Each entry has an empty scheme and the last case has no entry at all; both end up with
        // http.
        CHECK(store.scheme == "http");
    }
}
