/*
 * Loads island packages from a server inside the test and records what the manager reports.
 * addManagers writes the checksums, adds the managers and waits until the package list has been
 * read; load then asks for one package and waits for its last message. PackageListener joins the
 * callbacks into one text, which heard returns and clears, so a check sees just what came since
 * the one before. A test can alter `sums` and restart, as start writes them anew.
 */
#pragma once
// A device, and the host of its island packages.

#include "app/AppConfig.h"
#include "engine/device/NativeFileMethods.h"
#include "engine/managers/FileManager.h"
#include "game/managers/DLCManager.h"
#include "game/proxy/ServerProxy.h"
#include "support/device.h"
#include "support/server.h"
#include "support/wait.h"
#include "support/zips.h"

#include <doctest/doctest.h>
#include <map>

namespace game {

inline Ref<DLCManager> addPackages(ShellApi& shellApi) {
    // This stays set after the call. Islands resets it in its destructor; other callers have to do
    // so themselves.
    AppConfig::mobile = true;
    if (!shellApi.fileManager()) shellApi.addManager(make<FileManager>());
    shellApi.fileManager()->setNativeMethods(make<NativeFileMethods>());
    return shellApi.addManager(make<DLCManager>());
}

inline std::string checkSums(const std::map<std::string, std::string>& files) {
    std::string list = "<DLCData>";
    for (const auto& [file, sum] : files)
        list += "<item><file>" + file + "</file><checkSum>" + sum + "</checkSum></item>";
    return list + "</DLCData>";
}

struct PackageListener : Object {
    std::string told;
    bool ready = false;
    void complete() { told += "complete"; }
    void error(DLCContentData* content) { told += content ? "error" : "unknown"; }
    void state(DLCContentData& content) {
        // Drops the first 8 characters of the state and keeps the next 4, or 9 if "ed" occurs in
        // it. A state shorter than 8 would throw.
        told += content.state.substr(8, content.state.find("ed") == std::string::npos ? 4 : 9) +
                std::to_string(content.fileIndex) + " ";
    }
    void read(bool fine) { told += fine ? "read" : "unread", ready = true; }
};

// A device, and the host of its island packages: "ice" has three zips there, "map" one inside the application.
struct Islands : Device {
    std::map<std::string, TestResponse> answers;
    std::map<std::string, std::string> sums{{"ice.a", "1"}, {"ice.b", "1"}, {"ice.c", "1"}, {"map.misc", "1"}};
    // The last part of the path picks the answer, such as "ice.a.zip"; an unknown name gets a
    // default TestResponse. `answers` is declared before the server, so it outlives the handler
    // that reads it.
    TestServer server{
        [this](const TestRequest& asked) { return answers[asked.path.substr(asked.path.rfind('/') + 1)]; }};
    Ref<PackageListener> listener = make<PackageListener>();
    Ref<DLCManager> packages;

    Islands() {
        AppConfig::assetHost = server.address();
        for (const std::string file : {"ice.a", "ice.b", "ice.c"})
            answers[file + ".zip"] = {.body = zipFile({{"data/" + file + ".xml", "<a/>"}})};
        Disk::put(disk.content / "map.misc.zip", zipFile({{"data/map.xml", "<map/>"}}));
        // "broken" has an empty name in its list of files, and the last island's name is blank;
        // reading has to succeed all the same.
        Disk::put(disk.content / "islands.xml", R"(<project><target>
            <create-island-zip island="map" packagedFileState="localCompressed" files="map.misc,"/>
            <create-island-zip island="ice" packagedFileState="remoteCompressed" files="ice.a,ice.b,ice.c,"/>
            <create-island-zip island="broken" packagedFileState="remoteCompressed" files="ice.a,,"/>
            <create-island-zip island="plain" packagedFileState="uncompressed" files="a"/>
            <create-island-zip island=" "/></target></project>)");
        addManagers();
    }
    ~Islands() {
        AppConfig::mobile = false;
        AppConfig::assetHost = "";
    }
    void start() override {
        Device::start();
        addManagers();
    }
    void addManagers() {
        Disk::put(disk.content / "sums.xml", checkSums(sums));
        shellApi->addManager<IDataStore>(make<ServerProxy>())->setFileHost(server.address("").substr(7));
        packages = addPackages(*shellApi);
        packages->loadIslandDLCData("islands.xml", "sums.xml", {listener.get(), &PackageListener::read});
        // A failure logs "unread", which also ends with "read", so the wait ends at once and the
        // comparison fails.
        CHECK(heard("read") == "read");
    }
    std::string heard(std::string_view last) { // Waits until the log ends with `last`.
        CHECK(waitUntil([&] { return listener->told.ends_with(last); }));
        return std::exchange(listener->told, "");
    }
    ContentListeners listeners() const {
        return {.complete = {listener.get(), &PackageListener::complete},
                .error = {listener.get(), &PackageListener::error},
                .state = {listener.get(), &PackageListener::state}};
    }
    // Returns the whole log, states included. Where the load should fail, `last` has to be "error"
    // or "unknown", or the wait runs until its time is up.
    std::string load(std::string_view id, std::string_view last = "complete") {
        packages->loadContentById(id, listeners());
        return heard(last);
    }
    size_t asked() { return server.asked().size(); }
};

} // namespace game
