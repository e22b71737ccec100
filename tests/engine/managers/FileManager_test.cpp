#include "engine/managers/FileManager.h"

#include "engine/ShellApi.h"
#include "support/disk.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace engine;

namespace {
struct Reader : Object {
    std::string told;
    void scene(Xml scene, std::string layer) { told += scene ? std::string(scene.name()) + layer : "none"; }
    void all(const std::vector<Content>& files) {
        for (const Content& file : files) told += file ? file.text() : "-";
    }
    void over() { told += " over"; }
    void broken(const std::string& place) { told += place + " "; }
};
} // namespace

TEST_CASE("a file reaches its reader as what the reader takes") {
    const Disk disk;
    Disk::put(disk.content / "data/scene.xml", "<scene/>");
    Disk::put(disk.content / "a.txt", "A");
    Disk::put(disk.content / "c.txt", "C");
    auto shellApi = make<ShellApi>();
    shellApi->addManager(make<FileManager>());
    auto reader = make<Reader>();
    shellApi->fileManager()->ioError.add(reader.get(), &Reader::broken);

    shellApi->loadFile("data/scene.xml", {reader.get(), &Reader::scene, " front"});
    CHECK(reader->told.empty());
    CHECK(comesTrue([&] { return reader->told == "scene front"; }));
    CHECK_FALSE(shellApi->getFile("data/scene.xml"));

    reader->told.clear();
    shellApi->loadFilesReturn({"a.txt", "b.txt", "c.txt"}, {reader.get(), &Reader::all});
    CHECK(comesTrue([&] { return reader->told == "app:/b.txt A-C"; }));

    reader->told.clear();
    shellApi->loadFiles({}).then(reader.get(), &Reader::over);
    CHECK(reader->told.empty());
    CHECK(comesTrue([&] { return reader->told == " over"; }));
    CHECK(shellApi->getFile("a.txt", true).text() == "A");
    CHECK_FALSE(shellApi->getFile("a.txt"));
}

TEST_CASE("what is kept survives each clearing of the cache") {
    Turn turn;
    auto files = make<FileManager>();
    files->keepInCache("logo", std::string("kept"));
    files->setCache("scene", std::string("gone"));
    CHECK_FALSE(files->getFile("logo"));
    for (int i = 0; i < 2; ++i) {
        files->clearCache();
        CHECK(files->getFile("logo").text() == "kept");
        CHECK_FALSE(files->getFile("scene"));
    }
}
