/*
 * Checks how island packages are downloaded, unpacked, validated, cancelled and resumed, with the
 * Islands fixture, whose listener writes the steps down as words in one string. The cases compare
 * that string, the installed state and the files in the storage folder; a restart in between shows
 * what is remembered on disk and not just in memory. The last part runs the test program itself as
 * a child, kills it at varying moments and starts again on the folder it leaves behind, so parent
 * and child have to use the same folder and the same startWith().
 */
#include "game/managers/DLCManager.h"

#include "support/islands.h"

#include <csignal>
#include <doctest/doctest.h>
#include <random>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>

using namespace game;

// The story of a package of three zips: each is downloaded (load), unpacked (inst) and done
// (installed) before the next begins, and complete comes once at the end.
static const std::string wholeLoad = "load1 inst1 installed1 load2 inst2 installed2 load3 inst3 installed3 complete";

TEST_CASE("a package comes zip by zip, and only what is missing comes again") {
    Islands islands;
    CHECK_FALSE(islands.packages->isInstalled("ice"));
    CHECK_FALSE(islands.packages->isContent(" "));
    CHECK(islands.load("ice") == wholeLoad);
    CHECK(islands.packages->isInstalled("ice"));
    CHECK(Disk::get(islands.disk.storage / "data/ice.c.xml") == "<a/>");

    islands.restart();
    CHECK(islands.packages->isInstalled("ice"));
    CHECK(islands.load("ice").ends_with("complete"));
    // Still the three requests of the first load: after the restart nothing was fetched again.
    CHECK(islands.asked() == 3);

    // A new checksum for the second zip makes the whole package count as not installed, but the
    // third is told as loaded3, since it needs neither a download nor unpacking.
    islands.sums["ice.b"] = "2";
    islands.restart();
    CHECK_FALSE(islands.packages->isInstalled("ice"));
    CHECK(islands.load("ice").ends_with("load2 inst2 installed2 loaded3 complete"));
    CHECK(islands.packages->isInstalled("ice"));

    CHECK(islands.load("map") == "inst1 installed1 complete");
    CHECK(islands.load("plain") == "complete");
}

TEST_CASE("an island that no longer comes as a package is played as it lies; one with a lost file is installed again") {
    Islands islands;
    const std::string scene = "data/scenes/ice/scene.xml";
    islands.answers["ice.a.zip"] = {.body = zipFile({{scene, "<old/>"}})};
    islands.load("ice");
    REQUIRE(Disk::get(islands.disk.storage / scene) == "<old/>");
    islands.shellApi->island = "ice"; // Whose scenes are the only ones to play the music.
    // One lost file is enough to make the package not installed, and the repair is a full load of
    // all three zips, not just of the one that held the file.
    for (const std::string& lost : {scene, std::string("sound/music/ice.mp3")}) {
        islands.shellApi->fileManager()->fileLost.dispatch(lost);
        CHECK_FALSE(islands.packages->isInstalled("ice"));
        CHECK(islands.load("ice") == wholeLoad);
    }

    // The scene now lies in the content folder and the list calls the island uncompressed. At the
    // restart the stored copy of the scene is removed, while data/ice.b.xml, which has not been
    // put into the content folder, stays.
    Disk::put(islands.disk.content / scene, "<new/>");
    Disk::put(islands.disk.content / "islands.xml",
              R"(<project><target><island island="ice" packagedFileState="uncompressed"/></target></project>)");
    islands.restart();
    CHECK_FALSE(std::filesystem::exists(islands.disk.storage / scene));
    CHECK(Disk::get(islands.disk.storage / "data/ice.b.xml") == "<a/>");
}

TEST_CASE("each failure is reported once, and the next try goes on from there") {
    const std::string whole = zipFile({{"data/ice.b.xml", "<new/>"}});
    // Where a try ends tells two kinds of failure apart: a failed download stops after load2, a
    // file that arrives but can't be unpacked stops after inst2.
    const std::string downloaded = "load1 inst1 installed1 load2 ", unpacked = downloaded + "inst2 ";
    std::string locked = zipFile({{"data/ice.b.xml", "<a/>", true}});
    std::string damaged =
        zipFile({{"data/ice.b.xml", std::string(5000, 'x')}, {"data/ice.d.xml", std::string(5000, 'y')}});
    // The first ice.d in the zip is the name in front of the second entry's data. The name
    // ice.d.xml has 9 characters, so 12 lies behind it, and the first entry stays intact. That one
    // could be unpacked, yet data/ice.b.xml must not be left in the storage.
    damaged[damaged.find("ice.d") + 12] ^= 0x55;
    for (const auto& [what, answer, told] : {
             std::tuple{"missing", TestResponse{.status = 404, .body = whole}, downloaded},
             {"broken off", TestResponse{.body = whole, .breaksOff = 50}, downloaded},
             {"silent", TestResponse{.silent = true}, downloaded},
             {"moved away", TestResponse{.status = 302, .headers = "Location: /gone.zip\r\n"}, downloaded},
             {"a page", TestResponse{.body = "<html>Please log in</html>"}, unpacked},
             {"encrypted", TestResponse{.body = locked}, unpacked},
             {"damaged", TestResponse{.body = damaged}, unpacked},
         }) {
        CAPTURE(what);
        Islands islands;
        const TestResponse good = std::exchange(islands.answers["ice.b.zip"], answer);
        islands.answers["gone.zip"] = {.status = 410};
        CHECK(islands.load("ice", "error") == told + "error");
        // A second report of the same failure would show up here as new words.
        CHECK_FALSE(waitUntil([&] { return !islands.listener->told.empty(); }, 0));
        CHECK_FALSE(islands.packages->isInstalled("ice"));
        CHECK_FALSE(std::filesystem::exists(islands.disk.storage / "data/ice.b.xml"));

        islands.answers["ice.b.zip"] = good;
        CHECK(islands.load("ice").ends_with("inst2 installed2 load3 inst3 installed3 complete"));
    }
    Islands islands;
    CHECK(islands.load("unheard of", "unknown") == "unknown");
    CHECK(islands.load("broken", "error") == "load1 inst1 installed1 error");
}

TEST_CASE("a full storage is a failure; nothing half-written stays") {
    Islands islands;
    // The small file comes first and fits under the limit; the second has 200,000 bytes once
    // unpacked and does not. The zip itself is written before the limit applies.
    Disk::put(islands.disk.content / "map.misc.zip",
              zipFile({{"data/small.xml", "<small/>"}, {"data/map.xml", std::string(200'000, ' ')}}));
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    // Beyond RLIMIT_FSIZE the system sends SIGXFSZ, which by default would end the test program.
    // When it is ignored, the write fails with an error instead, as on a full disk.
    const auto handler = signal(SIGXFSZ, SIG_IGN);
    const rlimit little{100'000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &little);
    CHECK(islands.load("map", "error") == "inst1 error");
    setrlimit(RLIMIT_FSIZE, &before);
    signal(SIGXFSZ, handler);
    CHECK_FALSE(islands.packages->isInstalled("map"));
    CHECK_FALSE(std::filesystem::exists(islands.disk.storage / "data"));
    CHECK(islands.load("map") == "installed1 complete");
}

TEST_CASE("one package loads at a time; what is cancelled is silent") {
    Islands islands;
    islands.answers["ice.a.zip"].delay = 300;
    const auto ice = islands.packages->getDLCContentData("ice"), map = islands.packages->getDLCContentData("map");

    islands.packages->loadContentById("ice", islands.listeners());
    // Only complete is set, so the map's own steps stay unheard and its one word has to follow the
    // whole story of ice.
    islands.packages->loadContentById(
        "map", {.complete = {islands.listener.get(),
                             [](const Ref<PackageListener>& listener) { listener->told += "map"; }, islands.listener}});
    CHECK(islands.heard("map") == wholeLoad + "map");

    // Both are installed by now, and forcing makes them load again. The map is cancelled while it
    // waits in the queue, ice after its load1 was heard, during the delayed answer.
    islands.packages->forceContentInstall("ice");
    islands.packages->forceContentInstall("map");
    islands.packages->loadContentById("ice", islands.listeners());
    islands.packages->loadContentById("map", islands.listeners());
    CHECK(islands.packages->cancelContentDownload(map));
    CHECK_FALSE(islands.packages->cancelContentDownload(map));
    CHECK(islands.heard(" ") == "load1 ");
    CHECK(islands.packages->cancelContentDownload(ice));
    CHECK_FALSE(waitUntil([&] { return !islands.listener->told.empty(); }, 1));
    CHECK(islands.packages->queueTotal() == 0);
    CHECK(islands.load("map") == "inst1 installed1 complete");
}

TEST_CASE("a package may be validated before it completes") {
    struct Judge : IDLCValidator {
        void validateContent(DLCContentData& content, Callback<DLCContentData&> done) override {
            content.isValid = !content.isValid;
            content.checkValidity = false;
            done(content);
        }
    };
    Islands islands;
    const auto extra = islands.packages->createDLCData(
        "extra", {.files = {"ice.a"}, .networkPath = islands.server.address("/"), .validator = make<Judge>()});
    // The judge turns isValid from true to false, so the load fails after the install. Later
    // isValid is set to false by hand, and the same judge then makes it true.
    CHECK(islands.load("extra", "error") == "load1 inst1 installed1 error");
    CHECK(islands.packages->blockInvalidContent("extra"));
    islands.packages->forceContentInstall("extra");
    CHECK_FALSE(islands.packages->blockInvalidContent("extra"));
    extra->isValid = false;
    CHECK(islands.load("extra") == "load1 inst1 installed1 complete");
    CHECK(islands.server.asked().at(0).path == "/ice.a.zip");
}

// --- killed at any moment

namespace {
// Read before main() runs, and ahead of killed, which depends on it. The parent sets the variable
// later, so its own folder keeps the name with its process id.
const char* fromParent = getenv("KILLED_FOLDER"); // the child works in the same one
const std::filesystem::path killed =
    fromParent ? std::filesystem::path(fromParent)
               : std::filesystem::temp_directory_path() / ("islands-killed-" + std::to_string(getpid()));

// The start of a program whose package has a new version. Every file of it holds the version.
Ref<DLCManager> startWith(ShellApi& shellApi, const Ref<PackageListener>& listener, const std::string& version) {
    std::vector<ZipEntry> files;
    // The version stands at the very end, behind 20,000 spaces, so a file that was cut short fails
    // the check in allHold().
    for (int i = 0; i < 40; ++i)
        files.push_back({"data/" + std::to_string(i) + ".xml", std::string(20'000, ' ') + version});
    Disk::put(killed / "content/map.misc.zip", zipFile(files));
    Disk::put(killed / "content/islands.xml",
              "<p><t><i island='map' packagedFileState='localCompressed' files='map.misc'/></t></p>");
    // The sums come after the zip. A kill in between leaves the new zip with the old list, and no
    // version is installed before the list names it.
    Disk::put(killed / "sums.xml", checkSums({{"map.misc", version}}));
    std::filesystem::rename(killed / "sums.xml", killed / "content/sums.xml"); // whole, also when it is killed here
    setContentFolder(killed / "content");
    setUserFolder(killed / "user");
    shellApi.addManager(make<LongTermMemoryManager>());
    shellApi.addManager(make<ProfileManager>());
    const auto packages = addPackages(shellApi);
    packages->loadIslandDLCData("islands.xml", "sums.xml", {listener.get(), &PackageListener::read});
    CHECK(waitUntil([&] { return listener->ready; }));
    return packages;
}

bool allHold(const std::string& version) {
    for (int i = 0; i < 40; ++i)
        if (!Disk::get(killed / ("user/storage/data/" + std::to_string(i) + ".xml")).ends_with(version)) return false;
    return true;
}
} // namespace

// An endless loop, skipped in ordinary runs. The next test starts it by name in a child process
// and ends it with a kill.
TEST_CASE("installs new versions until it is killed" * doctest::skip()) {
    for (int version = 1;; ++version) {
        auto shellApi = make<ShellApi>();
        auto listener = make<PackageListener>();
        const auto packages = startWith(*shellApi, listener, std::to_string(version) + "!");
        packages->loadContentById("map", {.complete = {listener.get(), &PackageListener::complete}});
        waitUntil([&] { return listener->told.ends_with("complete"); });
        // Odd versions write the store and even ones don't, so a kill can fall on either state.
        if (version % 2) LocalStore::writeAll();
    }
}

TEST_CASE("killed at any moment, a package is installed whole or not at all") {
    std::filesystem::remove_all(killed);
    setenv("KILLED_FOLDER", killed.c_str(), true);
    std::mt19937 chance(7);
    for (int round = 0; round < 25; ++round) {
        const char* arguments[] = {"tests", "--no-skip", "-tc=installs new versions until it is killed", nullptr};
        pid_t child;
        // /proc/self/exe is this very test program, and environ hands KILLED_FOLDER on to it.
        REQUIRE(posix_spawn(&child, "/proc/self/exe", nullptr, nullptr, const_cast<char**>(arguments), environ) == 0);
        std::this_thread::sleep_for(std::chrono::milliseconds(20 + chance() % 300));
        kill(child, SIGKILL);
        // Waits until the child is gone, so that it can't write any more while the folder is read.
        waitpid(child, nullptr, 0);

        const std::string list = Disk::get(killed / "content/sums.xml");
        // The opening tag has 10 characters, so for a checksum of 12! begin points at the 1, and
        // the text up to the next tag is 12!. If the child was killed before it wrote such a list,
        // 1! is taken.
        const size_t begin = list.find("<checkSum>") + 10;
        const std::string version =
            list.find("!<") == list.npos ? "1!" : list.substr(begin, list.find("<", begin) - begin);
        auto shellApi = make<ShellApi>();
        auto listener = make<PackageListener>();
        const auto packages = startWith(*shellApi, listener, version);
        // Not being installed is a fair outcome; claiming to be installed with files of another
        // version is not. Either way the load that follows has to complete.
        if (packages->isInstalled("map")) CHECK(allHold(version));
        packages->loadContentById("map", {.complete = {listener.get(), &PackageListener::complete}});
        CHECK(waitUntil([&] { return listener->told.ends_with("complete"); }));
        CHECK(allHold(version));
        LocalStore::writeAll();
    }
    std::filesystem::remove_all(killed);
}
