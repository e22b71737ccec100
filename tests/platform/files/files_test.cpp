/*
 * Checks how locations such as "app:/" and "app-storage:/" are turned into native paths, and how
 * files behind them are read, written, listed and deleted. Each case that uses locations first
 * makes a Disk, whose folders stand behind them, and compares what the functions report with what
 * lies there. Content can only be read, while storage can be changed. The asynchronous calls
 * answer through a listener once the loop runs.
 */
#include "platform/files/files.h"

#include "support/disk.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
// Only a view: the text has to live as long as the span is used, as the literals below do.
std::span<const uint8_t> bytes(std::string_view text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}
// "none" stands for a failed read, so that an empty file, which gives "", can be told apart from a
// missing one.
std::string textOf(std::string_view place) {
    const auto read = readFile(place);
    return read ? std::string(read->begin(), read->end()) : "none";
}

struct Answers : Object {
    std::vector<bool> all;
    void add(bool fine) { all.push_back(fine); }
};
} // namespace

TEST_CASE("a location resolves inside its folder or not at all") {
    const Disk disk;
    Disk::put(disk.root / "secret", "secret");
    Disk::put(disk.storage / "kept/a.txt", "a");
    std::filesystem::create_symlink(disk.root, disk.storage / "out");
    // The target does not exist yet. Such a link has to be refused as well, because writing
    // through it would create a file outside the folder.
    std::filesystem::create_symlink(disk.root / "not yet", disk.storage / "later");
    // This link stays inside the folder and is therefore followed.
    std::filesystem::create_symlink("kept", disk.storage / "in");

    CHECK(nativePath("app:/data/x.xml") == disk.content / "data/x.xml");
    CHECK(nativePath("app-storage:/downloads/Ä b.swf") == disk.storage / "downloads/Ä b.swf");
    CHECK(textOf("app-storage:/in/a.txt") == "a");
    using namespace std::string_view_literals;
    // Some of these only leave after a step inside: "app:/a/../../secret" goes down once and up
    // twice. Others have no known beginning, an empty path, a second slash, a backslash or a drive
    // letter.
    for (const std::string_view place :
         {"", "data/x.xml", "/etc/hostname", "app:/", "app://etc/hostname", "app:/../secret", "app:/a/../../secret",
          "app-storage:/..", "app:/a\\b", "app:/C:/x", "app-storage:/out/secret", "app-storage:/later",
          "file:///etc/hostname"}) {
        CAPTURE(place);
        CHECK(nativePath(place).empty());
    }
    // The suffix keeps the length, so the zero byte and the "b" are part of the view. As a plain C
    // string it would end at "app:/a", which is a valid location.
    CHECK(nativePath("app:/a\0b"sv).empty());
    CHECK(textOf("app-storage:/out/secret") == "none");
    CHECK_FALSE(writeFile("app-storage:/later", bytes("x")));
    CHECK_FALSE(deleteFile("app-storage:/../secret"));
}

TEST_CASE("art may be named without its extension") {
    CHECK(artFile("ui/boat") == "ui/boat.swf");
    CHECK(artFile("boat") == "boat.swf");
    // The dot belongs to the folder. Only the last part of the path decides whether an extension
    // is there.
    CHECK(artFile("v1.5/boat") == "v1.5/boat.swf");
    CHECK(artFile("ui/boat.png") == "ui/boat.png");
    CHECK(artFile("").empty());
}

TEST_CASE("files are written whole, listed and deleted; content is only read") {
    const Disk disk;
    Disk::put(disk.content / "data/scene.xml", "<scene/>");
    CHECK(fileExists("app:/data"));
    CHECK(fileExists("app:/data/scene.xml"));
    CHECK_FALSE(fileExists("app:/Data/scene.xml"));

    CHECK(writeFile("app-storage:/data/scene.xml", bytes("<scene/>")));
    CHECK(writeFile("app-storage:/new/folder/a", bytes("one")));
    // Writing no bytes replaces the old content with an empty file; it neither fails nor deletes.
    CHECK(writeFile("app-storage:/new/folder/a", bytes("")));
    CHECK(textOf("app-storage:/data/scene.xml") == "<scene/>");
    CHECK(textOf("app-storage:/new/folder/a").empty());
    const FolderList list = listFolder("app-storage:/new");
    CHECK(list.folders == std::vector<std::string>{"folder"});
    CHECK(listFolder("app-storage:/new/folder").files == std::vector<std::string>{"a"}); // nothing temporary is left

    CHECK_FALSE(writeFile("app:/data/scene.xml", bytes("x")));
    CHECK_FALSE(deleteFolder("app:/data"));
    // Both folders hold a file of this name, and the refused calls on the content must not have
    // reached the one in storage.
    CHECK(textOf("app-storage:/data/scene.xml") == "<scene/>");
    // A folder is not replaced by a file of the same name.
    CHECK_FALSE(writeFile("app-storage:/new", bytes("a folder is there")));
    CHECK(deleteFile("app-storage:/data/scene.xml"));
    // Deleting what is already gone reports false.
    CHECK_FALSE(deleteFile("app-storage:/data/scene.xml"));
    CHECK(deleteFolder("app-storage:/new"));
    CHECK_FALSE(fileExists("app-storage:/new"));
}

TEST_CASE("asynchronous file operations complete later, in order") {
    const Disk disk;
    auto answers = make<Answers>();
    // The content folder refuses the write, but even this answer comes later, and before those of
    // the writes that succeed.
    writeFile("app:/written", Bytes(), {answers.get(), &Answers::add});
    for (const char* text : {"first", "last"})
        writeFile("app-storage:/written", Bytes(text, text + strlen(text)), {answers.get(), &Answers::add});
    CHECK(answers->all.empty());
    REQUIRE(waitUntil([&] { return answers->all.size() == 3; }));
    CHECK(answers->all == std::vector{false, true, true});
    // Both writes go to the same file, so the order of the calls decides what remains.
    CHECK(textOf("app-storage:/written") == "last");
}

TEST_CASE("system files that report size 0 are read completely") {
    // The reported size cannot be used for the buffer here; the file has to be read until its end.
    const auto about = readNativeFile("/proc/self/status");
    REQUIRE(about);
    CHECK(about->size() > 100);
    CHECK_FALSE(readNativeFile("/nothing/there"));
    CHECK_FALSE(readNativeFile("/proc"));
}
