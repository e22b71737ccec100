#include "org/fetchwell/FetchwellError.h"
#include "org/fetchwell/LoaderFactory.h"
#include "org/fetchwell/URLParser.h"

#include "engine/device/Platform.h"
#include "platform/data/convert.h"
#include "platform/display/Bitmap.h"
#include "support/disk.h"
#include "support/pictures.h"
#include "support/server.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace fetchwell;

namespace {
struct LoaderListener : Object {
    std::string told;
    bool over = false;
    Content data;

    void listenTo(ILoader& loader) {
        loader.onStart.add(this, [this] { told += "start "; });
        loader.onStop.add(this, [this] { told += "stop "; });
        loader.onOpen.add(this, [this] { told += "open "; });
        loader.onProgress.add(this, [this](ProgressSignal& progress) { told += toText(progress.progress) + "% "; });
        loader.onComplete.add(this, [this](LoaderSignal<const Content&>&, const Content& loaded) {
            data = loaded;
            told += "complete";
            over = true;
        });
        loader.onError.add(this, [this](ErrorSignal& error) {
            told += error.type;
            over = true;
        });
    }
};

const LoaderFactory& factory() {
    static const LoaderFactory made(make<engine::Platform>());
    return made;
}

std::string refusal(const HttpRequest& request, std::string_view type = AssetType::AUTO) {
    try {
        factory().produce("", type, request);
        return "";
    } catch (const FetchwellError& error) { return error.what(); }
}
} // namespace

TEST_CASE("a URL is split into components and validated") {
    struct Case {
        std::string url, host, path, fileName, fileExtension;
        bool isValid;
    };
    for (const Case& expected : {
             Case{"scene.xml", "", "/scene.xml", "scene.xml", "xml", true},
             Case{"app-storage:/data/a.b.XML", "", "/app-storage:/data/a.b.XML", "a.b.XML", "XML", true},
             Case{"1.5/art/boat.swf", "1.5", "/art/boat.swf", "boat.swf", "swf", true},
             Case{"http://files.example.com/zips/a.zip?ck=5", "files.example.com", "/zips/a.zip", "a.zip", "zip", true},
             Case{"http://machine/zips/", "", "/machine/zips/", "", "", true},
             Case{"data/scene", "", "/data/scene", "scene", "", false},
             Case{"http://example.com", "example.com", "", "", "", false},
             Case{"<files><file id='a' src='a.xml'/></files>", "", "/<files><file id='a' src='a.xml'/></files>",
                  "files>", "", false},
             Case{std::string(245, 'a') + ".xml", std::string(245, 'a') + ".xml", "", "", "", true},
         }) {
        CAPTURE(expected.url);
        const URLParser url(expected.url);
        CHECK(url.isValid == expected.isValid);
        if (expected.url.size() > 200) continue;
        CHECK(url.host == expected.host);
        CHECK(url.path == expected.path);
        CHECK(url.fileName == expected.fileName);
        CHECK(url.fileExtension == expected.fileExtension);
    }
    const URLParser full("ftp://rita:secret@files.example.com:81/a/b.txt?x=1&y=2#end");
    CHECK(full.protocol + full.login + full.password + full.anchor == "ftpritasecretend");
    CHECK(full.port == 81);
    CHECK(full.urlVariables["y"] == Value("2"));
    CHECK_FALSE(URLParser(std::string(246, 'a') + ".xml").isValid);
}

TEST_CASE("the file extension selects the loader") {
    for (const auto& [file, type] : {std::pair{"a.XML", AssetType::XML},
                                     {"a.zip", AssetType::BINARY},
                                     {"a.mp3", AssetType::SOUND},
                                     {"a.Jpeg", AssetType::IMAGE},
                                     {"a.swf", AssetType::SWF},
                                     {"a.html", AssetType::TEXT}}) {
        CHECK(factory().produce("", AssetType::AUTO, {.address = file})->type() == type);
    }
    CHECK(factory().produce("islands")->type() == AssetType::GROUP);
    CHECK(refusal({.address = "data/scene"}).find(FetchwellError::INVALID_URL) != std::string::npos);
    CHECK(refusal({}, AssetType::XML).find(FetchwellError::INVALID_URL) != std::string::npos);
    CHECK(refusal({.address = "a.exe"}).find(FetchwellError::ASSET_AUTO_TYPE_NOT_FOUND) != std::string::npos);
    CHECK(refusal({.address = "http://a.com/b/"}).find(FetchwellError::ASSET_AUTO_TYPE_NOT_FOUND) != std::string::npos);
    CHECK(refusal({.address = "a.xml"}, "xml").find(FetchwellError::ASSET_TYPE_NOT_RECOGNIZED) != std::string::npos);
}

TEST_CASE("a loader reports progress; a missing file is tried three times, a malformed one once") {
    const Disk disk;
    Disk::put(disk.content / "data/scene.xml", "<scene/>");
    Disk::put(disk.content / "list.json", "[1, 2]");
    Disk::put(disk.content / "broken.json", "[1,");
    Disk::put(disk.content / "text.xml", "no element");
    Disk::put(disk.content / "film.mp4", "film");
    struct Case {
        std::string file, told;
        bool failed;
    };
    for (const Case& expected : {
             Case{"data/scene.xml", "start open 100% 100% complete", false},
             Case{"app:/data/scene.xml", "start open 100% 100% complete", false},
             Case{"list.json", "start open 100% 100% complete", false},
             Case{"missing.xml", "start stop start stop start ioError", true},
             Case{"text.xml", "start open 100% error", false},
             Case{"broken.json", "start open 100% error", false},
             Case{"film.mp4", "start open 100% error", false},
         }) {
        CAPTURE(expected.file);
        auto listener = make<LoaderListener>();
        const auto loader = factory().produce("", AssetType::AUTO, {.address = expected.file});
        listener->listenTo(*loader);
        loader->start();
        CHECK(waitUntil([&] { return listener->over; }));
        CHECK(listener->told == expected.told);
        CHECK(loader->failed() == expected.failed);
        CHECK(loader->loaded() == bool(listener->data));
        CHECK(loader->id() == expected.file);
        loader->destroy();
        CHECK(loader->failed() == expected.failed);
        CHECK_FALSE(loader->loaded());
    }
}

TEST_CASE("settings change the request") {
    TestServer server([](const TestRequest&) { return TestResponse{.body = "text"}; });
    const auto loader = factory().produce("", AssetType::AUTO, {.address = "a.txt?x=1"},
                                          {{Param::BASE, server.address("/files/")},
                                           {Param::HEADERS, ValueMap{{"X-Island", "ice"}}},
                                           {Param::RETRIES, 1}});
    for (int i = 0; i < 2; ++i) loader->setParam(Param::PREVENT_CACHE, true);
    auto listener = make<LoaderListener>();
    listener->listenTo(*loader);
    loader->start();
    CHECK(waitUntil([&] { return listener->over; }));
    CHECK(listener->data.text() == "text");
    const TestRequest asked = server.asked().at(0);
    CHECK(asked.path.starts_with("/files/a.txt?x=1&ck="));
    CHECK(asked.path.find("ck=") == asked.path.rfind("ck="));
    CHECK(asked.headers.find("X-Island: ice") != std::string::npos);

    loader->setParam(Param::PREVENT_CACHE, false);
    CHECK(loader->request().address == server.address("/files/a.txt?x=1"));
}

TEST_CASE("an image is redrawn according to its parameters") {
    const Disk disk;
    Disk::put(disk.content / "dot.png", pngFile(2, 1, {0xFFFF0000, 0}));
    for (const bool opaque : {false, true}) {
        const auto loader = factory().produce("", AssetType::AUTO, {.address = "dot.png"});
        if (opaque) {
            loader->setParam(Param::FILL_COLOR, 0x00FF00);
            loader->setParam(Param::TRANSPARENT, false);
        }
        auto listener = make<LoaderListener>();
        listener->listenTo(*loader);
        loader->start();
        CHECK(waitUntil([&] { return listener->over; }));
        const Ref<Bitmap> picture = listener->data.picture();
        CHECK(picture->surface()->pixel32(0, 0) == 0xFFFF0000);
        CHECK(picture->surface()->pixel32(1, 0) == (opaque ? 0xFF00FF00 : 0));
        loader->destroy();
        CHECK(listener->data.picture()->surface()->pixel32(0, 0) == 0xFFFF0000); // who reads it keeps it
    }
}
