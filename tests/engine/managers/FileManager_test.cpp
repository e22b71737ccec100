/*
 * Drives the file manager on a temporary disk and a local server, both as on a phone and as on the
 * desktop. On a phone a file may lie in the application, in the storage or among the downloads;
 * the tests follow it from one place to the next, through updates, damage and packages. Loads are
 * asynchronous: a reader object collects results and errors in one string, and a test waits for
 * the text that marks the end. Error reports and results share that string, so their order and
 * number are checked too.
 */
#include "engine/managers/FileManager.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/device/NativeFileMethods.h"
#include "engine/device/NetworkMonitor.h"
#include "engine/managers/ManifestCheckManager.h"
#include "game/proxy/ServerProxy.h"
#include "platform/data/digest.h"
#include "support/disk.h"
#include "support/server.h"
#include "support/wait.h"
#include "support/zips.h"

#include <doctest/doctest.h>

using namespace engine;

namespace {
struct Reader : Object {
    std::string told;
    // A document that could not be read arrives as an empty one and is noted as "none". The layer
    // is the extra argument given along with the callback.
    void scene(Xml scene, std::string layer) { told += scene ? std::string(scene.name()) + layer : "none"; }
    void text(const std::string& text) { told += text.empty() ? "none " : text + " "; }
    void all(const std::vector<Content>& files) {
        // A file that failed keeps its place in the list and is noted as a dash, so positions
        // still match the names asked for.
        for (const Content& file : files) told += file ? file.text() : "-";
    }
    void over() { told += "over "; }
    void broken(const std::string& place) { told += "broken:" + place + " "; }
    void downloaded(bool failed) { told += failed ? "no download " : "downloaded "; }
    void unzipped(bool failed) { told += failed ? "no unzip " : "unzipped "; }
};

// A game on a phone or tablet, or on the desktop, with a reader of its files.
struct Game {
    Disk disk;
    Ref<ShellApi> shellApi = make<ShellApi>();
    Ref<FileManager> files = shellApi->addManager(make<FileManager>());
    Ref<Reader> reader = make<Reader>();

    explicit Game(bool mobile) {
        // These settings are global, so a game has to be destroyed before one of the other kind is
        // made.
        AppConfig::mobile = mobile;
        // The storage and the copies in it belong to the native methods. The desktop goes without
        // them.
        if (mobile) files->setNativeMethods(make<NativeFileMethods>());
        files->ioError.add(reader.get(), &Reader::broken);
    }
    ~Game() {
        // Puts the global settings back, as later tests may expect the defaults.
        AppConfig::mobile = false;
        AppConfig::assetHost = "";
    }

    std::string load(const std::string& path) {
        shellApi->loadFile(path, {reader.get(), &Reader::text});
        return heard();
    }
    // The ending has to be the last text expected. A shorter one that occurs earlier would return
    // half the story and leave the rest to the next call.
    std::string heard(std::string_view last = " ") { // until it ends so
        // Anything already noted was not expected by the test, and would otherwise be mixed with
        // the new answer.
        CHECK(reader->told.empty());
        CHECK(waitUntil([&] { return reader->told.ends_with(last); }));
        return std::exchange(reader->told, "");
    }
    bool isStored(const std::string& path) const { return std::filesystem::exists(disk.storage / path); }
};
} // namespace

TEST_CASE("a callback gets a file as the type it asks for; batches go into the cache") {
    for (const bool mobile : {false, true}) {
        Game game(mobile);
        const std::string home = mobile ? "app-storage:/" : "";
        // "b.txt" is left out on purpose, to have a gap in the middle of the batch.
        for (const std::string name : {"a", "c"}) Disk::put(game.disk.content / (name + ".txt"), name);
        Disk::put(game.disk.content / "data/scene.xml", "<scene/>");

        game.shellApi->loadFile("data/scene.xml", {game.reader.get(), &Reader::scene, " front"});
        CHECK(game.heard("front") == "scene front");
        // A single file goes to its callback and not into the cache, unlike the batches below.
        CHECK_FALSE(game.shellApi->getFile("data/scene.xml"));

        game.shellApi->loadFilesReturn({"a.txt", "b.txt", "c.txt"}, {game.reader.get(), &Reader::all});
        // The missing file is reported by itself, while the batch goes on and returns its
        // neighbours.
        CHECK(game.heard("-c") == "broken:" + home + "b.txt a-c");
        game.shellApi->loadFilesReturn({"a.txt", "a.txt", "a.exe"}, {game.reader.get(), &Reader::all});
        // The name with the ending "exe" is turned down during the call itself, so the report is
        // there without waiting.
        CHECK(std::exchange(game.reader->told, "") == "broken:a.exe ");
        // A name given twice yields two entries.
        CHECK(game.heard("-") == "aa-");
        // A batch of nothing still completes, so callers need no special case for it.
        game.shellApi->loadFiles({}).then(game.reader.get(), &Reader::over);
        CHECK(game.heard() == "over ");
        // With true the file is taken out of the cache as it is read, so the next request finds
        // nothing.
        CHECK(game.shellApi->getFile("a.txt", true).text() == "a");
        CHECK_FALSE(game.shellApi->getFile("a.txt"));
    }
}

TEST_CASE("pinned files survive each clearing of the cache") {
    Turn turn;
    auto files = make<FileManager>();
    files->keepInCache("logo", std::string("kept"));
    files->setCache("scene", std::string("gone"));
    // Pinning alone does not make the file available. It appears with the first clearing, which
    // empties the cache and puts the pinned files in.
    CHECK_FALSE(files->getFile("logo"));
    // The second round shows that a pinned file is not used up by the first clearing.
    for (int i = 0; i < 2; ++i) {
        files->clearCache();
        CHECK(files->getFile("logo").text() == "kept");
        CHECK_FALSE(files->getFile("scene"));
    }
}

TEST_CASE("packaged files are copied into the storage, until the application brings others") {
    Game game(true);
    // New native methods stand for a new start of the application. They compare the version with
    // the one seen last and set appUpdated.
    const auto restart = [&](const std::string& version) {
        AppConfig::appVersionString = version;
        game.files->setNativeMethods(make<NativeFileMethods>());
        return AppConfig::appUpdated;
    };
    restart("1");
    for (const std::string name : {"a.txt", "b.txt", "unpacked.txt"}) Disk::put(game.disk.content / name, "old");
    CHECK(game.files->verifyFileLocation("a.txt") == "app:/a.txt");
    // The first request still answers with the packaged file but leaves a copy in the storage,
    // which the second one finds.
    CHECK(game.files->verifyFileLocation("a.txt") == "app-storage:/a.txt");
    // A path that climbs out of the folder gives no location, and loading it gives an error and an
    // empty text.
    CHECK(game.files->verifyFileLocation("../a.txt", true).empty());
    CHECK(game.load("../a.txt") == "broken:../a.txt none ");
    // C++ leaves open which of the two loads runs first. Both give the same text, so the order
    // does not matter.
    CHECK(game.load("b.txt") + game.load("unpacked.txt") == "old old ");
    Disk::put(game.disk.storage / "downloads/d.txt", "downloaded");
    // Files in "downloads" are found by their bare name.
    CHECK(game.load("d.txt") == "downloaded ");
    const std::string brought = "of a package";
    // Replaces the copy made just before. A file written this way is the storage's own and no
    // longer counts as a copy of the packaged one.
    game.files->createFile({reinterpret_cast<const uint8_t*>(brought.data()), brought.size()}, "unpacked.txt");

    Disk::put(game.disk.content / "a.txt", "new");
    // The copy goes on being used as long as the application runs, even when the packaged file has
    // changed.
    CHECK(game.load("a.txt") == "old ");
    CHECK_FALSE(restart("1"));
    // The version is the same, but the start notices the changed original and drops its copy. Both
    // texts have three letters, so their size alone would not show it.
    CHECK(game.load("a.txt") == "new ");
    CHECK(game.isStored("b.txt"));

    CHECK(restart("2"));
    // A new version drops copies and downloads, including those whose original is unchanged.
    CHECK_FALSE(game.isStored("b.txt"));
    CHECK_FALSE(game.isStored("downloads/d.txt"));
    // The file brought by a package stays, although the application has one of the same name with
    // "old" in it.
    CHECK(game.load("unpacked.txt") == "of a package ");
    CHECK_FALSE(restart("2"));
}

TEST_CASE("missing files fall back to the server") {
    TestServer server([](const TestRequest& asked) {
        if (asked.path == "/page.xml") return TestResponse{.body = "Please log in to this network"};
        // The answer is the first letter of the name, so "/x.txt" gives "x" and each result can be
        // traced to its request.
        return asked.path.ends_with(".txt") ? TestResponse{.body = asked.path.substr(1, 1)}
                                            : TestResponse{.status = 404};
    });
    for (const bool mobile : {false, true}) {
        CAPTURE(mobile);
        Game game(mobile);
        AppConfig::assetHost = server.address();
        // The server would answer "a" for this one; "local" in the result proves that it was not
        // asked.
        Disk::put(game.disk.content / "a.txt", "local");

        game.shellApi->loadFilesReturnWithServerFallback({"x.txt", "a.txt", "y.txt", "z.xml"},
                                                         {game.reader.get(), &Reader::all});
        // On a phone the report names the place in the storage, on the desktop the address on the
        // server.
        const std::string missing = mobile ? "app-storage:/z.xml" : server.address("/z.xml");
        // The results stand in the order of the request, wherever each file came from.
        CHECK(game.heard("-") == "broken:" + missing + " xlocaly-");
        game.shellApi->loadFileWithServerFallback("s.txt", {game.reader.get(), &Reader::text});
        CHECK(game.heard() == "s ");
        // A phone keeps what it has fetched, the desktop does not.
        CHECK(game.isStored("downloads/s.txt") == mobile);

        game.shellApi->loadFileWithServerFallback("page.xml", {game.reader.get(), &Reader::scene, ""});
        // The server answers with success, but the text is no XML, so it is treated as a failed
        // load.
        CHECK(game.heard("none").starts_with("broken:"));
        CHECK_FALSE(game.isStored("downloads/page.xml")); // it would be found there for ever

        game.shellApi->networkMonitor = make<NetworkMonitor>(); // It finds none, so nothing is asked.
        game.shellApi->loadFileWithServerFallback("t.txt", {game.reader.get(), &Reader::text});
        CHECK(game.heard().starts_with("broken:"));
    }
}

TEST_CASE("a package is downloaded and unpacked; each failure is reported once") {
    // Good entries are mixed with some that must not be written: one that climbs out of the
    // folder, and others whose path belongs to the game. The latter hold broken XML, and still the
    // package as a whole is unpacked successfully.
    const std::string package = zipFile({{"data/scene.xml", "<scene/>"},
                                         {"art/Boat.PNG", "art"},
                                         {"read.txt", "no"},
                                         {"data/./game/mobile/game.xml", "<broken"},
                                         {"../outside.xml", "<no/>"},
                                         {"data/scenes/start/startScreen.xml", "<broken"},
                                         {"assets/ui/hud.xml", "<broken"},
                                         {"folder/", ""}});
    TestServer server([&](const TestRequest& asked) {
        if (asked.path.ends_with("/moved.zip"))
            return TestResponse{.status = 302, .headers = "Location: /family.misc.zip\r\n"};
        // Breaks off in the middle, although half of the package has already arrived.
        if (asked.path.ends_with("/broken.zip")) return TestResponse{.body = package, .breaksOff = package.size() / 2};
        if (asked.path.ends_with("/page.zip")) return TestResponse{.body = "<html>Please log in</html>"};
        if (asked.path.ends_with("/slow.zip")) return TestResponse{.body = package, .delay = 300};
        if (asked.path.ends_with("/silent.zip")) return TestResponse{.silent = true};
        if (asked.path.ends_with("family.misc.zip")) return TestResponse{.body = package};
        // The body is a good package despite the status, so a loader that ignored the 404 would
        // seem to succeed.
        return TestResponse{.status = 404, .body = package};
    });
    Game game(true);
    Disk::put(game.disk.content / "assets/ui/hud.xml", "<hud/>");
    const auto load = [&](const std::string& name, const std::string& path = "", const std::string& sha1 = "") {
        Reader* reader = game.reader;
        // Both stages report separately, so the text shows how far a package came.
        game.files->loadZip(name, {.downloaded = {reader, &Reader::downloaded},
                                   .unzipped = {reader, &Reader::unzipped},
                                   .path = path,
                                   .sha1 = sha1});
    };
    AppConfig::assetHost = server.address();
    // Without a path the package comes from this host, which is set without its scheme; the seven
    // characters in front are cut off.
    game.files->shellApi->addManager<game::IDataStore>(make<game::ServerProxy>())
        ->setFileHost(server.address("").substr(7));
    AppConfig::zipfilesVersion = "1.5.23";
    load("family.misc");
    CHECK(game.heard("zipped ") == "downloaded unzipped ");
    // Name and version are put into the address, and the ending is added.
    CHECK(server.asked().at(0).path == "/zipfiles/DEV/1.5.23/family.misc.zip");
    CHECK(Disk::get(game.disk.storage / "data/scene.xml") == "<scene/>");
    // The ending is accepted in capitals too.
    CHECK(game.isStored("art/Boat.PNG"));
    CHECK_FALSE(game.isStored("read.txt"));
    // The entry is written with a dot in its path, which has to be resolved before the path is
    // compared.
    CHECK_FALSE(game.isStored("data/game/mobile/game.xml"));
    CHECK_FALSE(std::filesystem::exists(game.disk.user / "outside.xml"));
    CHECK_FALSE(game.isStored("data/scenes/start/startScreen.xml")); // another island's
    CHECK_FALSE(game.isStored("assets/ui/hud.xml"));                 // the game's own

    load("family.misc", "", sha1(package));
    CHECK(game.heard("zipped ") == "downloaded unzipped ");
    load("family.misc", "", sha1("another package"));
    // The download itself succeeds. The digest is compared before unpacking, and a difference
    // counts as a failure to unpack.
    CHECK(game.heard("zip ") == "downloaded no unzip ");

    // One name has its ending already and must not get a second one. The other answers late, and
    // the first is reached through a redirect.
    for (const std::string name : {"moved.zip", "slow"}) {
        load(name, server.address("/"));
        CHECK(game.heard("zipped ") == "downloaded unzipped ");
    }
    load("a", "http://127.0.0.1:1/"); // nobody is there
    CHECK(game.heard("download ") == "broken:http://127.0.0.1:1/a.zip no download ");
    load("page", server.address("/"));
    // A login page comes with a success status, so it is noticed only when it turns out not to be
    // a package.
    CHECK(game.heard("zip ") == "downloaded no unzip ");
    for (const std::string name : {"missing", "broken", "silent"}) {
        load(name, server.address("/"));
        // A wrong status, a connection that breaks and a server that says nothing all end alike,
        // with one error and one failed download.
        CHECK(game.heard("download ") == "broken:" + server.address("/" + name + ".zip") + " no download ");
    }
    load("stopped", server.address("/"));
    game.files->stopZipLoad("stopped", server.address("/"));
    // Neither an error nor a callback may follow a stop. Without it the server's 404 would be
    // reported.
    CHECK_FALSE(waitUntil([&] { return !game.reader->told.empty(); }, 1));
}

TEST_CASE("what a download has left behind when the game was closed is deleted") {
    const Disk disk;
    Disk::put(disk.user / "download~5", "half a pack");
    // Setting the native methods does the cleaning, before any file has been asked for.
    make<FileManager>()->setNativeMethods(make<NativeFileMethods>());
    CHECK_FALSE(std::filesystem::exists(disk.user / "download~5"));
}

TEST_CASE("a package inside the application leaves no copy of itself") {
    Game game(true);
    Disk::put(game.disk.content / "map.misc.zip", zipFile({{"data/map.xml", "<map/>"}}));
    // One package lies in the application, the other already in the storage, where it has to be
    // deleted after unpacking.
    Disk::put(game.disk.storage / "start.misc.zip", zipFile({{"data/start.xml", "<start/>"}}));
    Reader* reader = game.reader;
    for (const std::string name : {"map", "start"}) {
        // No callback for unpacking is given, so the one for the download is told about both
        // stages.
        game.files->installZip(name + ".misc", {.downloaded = {reader, &Reader::downloaded}});
        CHECK(game.heard("downloaded downloaded ") == "downloaded downloaded "); // it hears of both
        CHECK(game.isStored("data/" + name + ".xml"));
        CHECK_FALSE(game.isStored(name + ".misc.zip"));
    }
    game.files->installZip("missing", {.downloaded = {reader, &Reader::downloaded}});
    // Without a package there is nothing to unpack, so this time it is told once.
    CHECK(game.heard() == "no download ");
}

TEST_CASE("a damaged file of a package is unpacked again, or its loss is reported") {
    Game game(true);
    const std::string path = "data/scenes/map/scene.xml";
    const auto package = game.disk.content / "map.misc.zip";
    // The second entry is broken inside the package itself, so unpacking it again cannot help.
    Disk::put(package, zipFile({{path, "<map/>"}, {"data/scenes/map/bad.xml", "<<"}}));
    Reader* reader = game.reader;
    game.files->fileLost.add(reader, [reader](const std::string& path) { reader->told += "lost:" + path + " "; });
    game.files->installZip("map.misc", {.downloaded = {reader, &Reader::downloaded}});
    game.heard("downloaded downloaded ");

    // Once cut short and once emptied. Each damage is tried with a single load and again with a
    // batch, and both have to notice it.
    for (const std::string damage : {"<ma", ""}) {
        Disk::put(game.disk.storage / path, damage);
        game.shellApi->loadFile(path, {reader, &Reader::scene, " alone"});
        CHECK(game.heard("alone") == "map alone");
        // The load above has repaired the file, so it has to be damaged again for the batch.
        Disk::put(game.disk.storage / path, damage);
        game.shellApi->loadFiles({path}).then(reader, &Reader::over);
        CHECK(game.heard() == "over ");
        CHECK(game.shellApi->getFile(path));
    }
    // A file that is gone altogether is brought back from the package as well.
    std::filesystem::remove(game.disk.storage / path);
    game.shellApi->loadFile(path, {reader, &Reader::scene, " alone"});
    CHECK(game.heard("alone") == "map alone");

    game.shellApi->loadFile("data/scenes/map/bad.xml", {reader, &Reader::scene, ""}); // It is no better in the package.
    CHECK(game.heard("none").starts_with("broken:"));

    std::filesystem::remove(package);
    // A new start without the package: the file is known, but its source no longer exists.
    game.files->setNativeMethods(make<NativeFileMethods>());
    Disk::put(game.disk.storage / path, "<ma");
    game.shellApi->loadFile(path, {reader, &Reader::scene, ""});
    // The loss is told before the load ends with nothing, so a listener can react to it first.
    CHECK(game.heard("none").starts_with("lost:" + path));
}

TEST_CASE("files that no manifest lists are reported, and manifests can be recorded") {
    Game game(true);
    // The blank lines and carriage returns must not become entries.
    Disk::put(game.disk.content / "data/scenes/ice/mobileAssets.txt", "data/ice.txt\r\n \r\n\r\n");
    Disk::put(game.disk.content / "data/scenes/map/mobileAssets.txt", "data/map.txt\n");
    Disk::put(game.disk.content / "data/bundles/pets/mobileAssets.txt", "data/pet.txt\n");
    game.files->addManifestChecker();
    ManifestCheckManager& checker = *game.files->manifestCheckManager();
    // Global manifests are loaded besides those named in the call: one of a scene and one of a
    // bundle.
    checker.manifests_global = {"map"};
    checker.loadManifests({"ice"}, {"pets"}).then(game.reader.get(), &Reader::over);
    CHECK(game.heard() == "over ");

    game.shellApi->island = "ice";
    // None of these files exists on the disk, so what is checked is the list and not the file. The
    // repeated name is no error.
    for (const std::string name : {"ice", "map", "pet", "pet"}) game.files->verifyFileLocation("data/" + name + ".txt");
    CHECK(game.reader->told.empty());
    // Names are compared with their case, so "Map" is not the listed "map".
    game.files->verifyFileLocation("data/Map.txt");
    CHECK(std::exchange(game.reader->told, "") == "broken:File missing from manifest ");
    game.shellApi->island = "film";
    game.files->verifyFileLocation("data/map.txt");
    // For an island without a loaded manifest the island is reported, even though the file is in
    // the global list.
    CHECK(std::exchange(game.reader->told, "") == "broken:film ");

    // From here on requests are written down instead of being reported, also those in no manifest.
    game.files->recordManifests();
    game.shellApi->island = "ice";
    for (const std::string name : {"ice", "map", "map", "new"}) game.files->verifyFileLocation("data/" + name + ".txt");
    game.shellApi->island = "film";
    game.files->verifyFileLocation("data/map.txt");
    CHECK(game.reader->told.empty());
    // A file asked for twice is listed once, and "map.txt" is recorded for this island although a
    // global manifest has it.
    CHECK(Disk::get(game.disk.storage / "recorded/data/scenes/ice/mobileAssets.txt") ==
          "data/ice.txt\ndata/map.txt\ndata/new.txt\n");
}

TEST_CASE("a damaged copy is made again, and copies stay known when the storage is moved") {
    Game game(true);
    Disk::put(game.disk.content / "scene.xml", "<scene/>");
    // Only called for its effect: it leaves the copy in the storage that is damaged below.
    game.files->verifyFileLocation("scene.xml");

    Disk::put(game.disk.storage / "scene.xml", "<scene<<");
    game.shellApi->loadFile("scene.xml", {game.reader.get(), &Reader::scene, " alone"});
    CHECK(game.heard("alone") == "scene alone");

    // The same damage again, since a batch has to repair it as well as a single load does.
    Disk::put(game.disk.storage / "scene.xml", "<scene<<");
    game.shellApi->loadFiles({"scene.xml"}).then(game.reader.get(), &Reader::over);
    CHECK(game.heard() == "over ");
    CHECK(game.shellApi->getFile("scene.xml"));

    std::filesystem::remove(game.disk.storage / "scene.xml");
    // A folder now has the name of the file. It is not empty, so a plain removal of a single entry
    // would fail on it.
    std::filesystem::create_directories(game.disk.storage / "scene.xml/lost"); // A repaired disk may do this.
    game.shellApi->loadFile("scene.xml", {game.reader.get(), &Reader::scene, " alone"});
    CHECK(game.heard("alone") == "scene alone");

    // The copy is dated an hour ahead, as may happen when files are moved. It is now newer than
    // its original, so the dates alone would suggest that it is up to date.
    std::filesystem::last_write_time(game.disk.storage / "scene.xml",
                                     std::filesystem::file_time_type::clock::now() + std::chrono::hours(1));
    Disk::put(game.disk.content / "scene.xml", "<updated/>");
    game.files->setNativeMethods(make<NativeFileMethods>());
    // The changed original is noticed all the same, and its old copy is gone after the start.
    CHECK_FALSE(game.isStored("scene.xml"));
}
