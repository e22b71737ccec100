/*
 * Checks the reading of zip archives and the unpacking of whole packages. Archives are built in
 * memory, partly with locked, damaged or misplaced entries. They are then either listed entry by
 * entry or unpacked into storage through a callback that the loop delivers. Unpacking has to leave
 * the old files alone unless the entire archive could be read.
 */
#include "platform/files/zip.h"

#include "support/disk.h"
#include "support/wait.h"
#include "support/zips.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
Bytes archive(const std::vector<ZipEntry>& entries) {
    const std::string file = zipFile(entries);
    return {file.begin(), file.end()};
}

// Turns an archive into one line, "a=a;" for each file. The loop ends in the same way after the
// last entry and after an error, so the error has to be asked for afterwards.
std::string listed(const Bytes& bytes) {
    ZipReader zip(bytes);
    std::string list;
    while (zip.next()) {
        const Bytes& content = zip.read();
        list += zip.name() + "=" + std::string(content.begin(), content.end()) + ";";
    }
    return list + (zip.error().empty() ? "" : "error");
}

struct Receiver : Object {
    std::optional<Unpacked> got;
    void take(Unpacked& result) { got = result; }
};

// Unpacks into storage with a filter that turns away ".txt", and waits for the answer. The answer
// must not come before unpack() has returned.
Unpacked unpacked(Bytes bytes) {
    auto receiver = make<Receiver>();
    unpack(std::make_shared<Bytes>(std::move(bytes)), "app-storage:/",
           [](std::string_view name) { return !name.ends_with(".txt"); }, {receiver.get(), &Receiver::take});
    CHECK_FALSE(receiver->got);
    REQUIRE(waitUntil([&] { return receiver->got.has_value(); }));
    return *receiver->got;
}
} // namespace

TEST_CASE("an archive gives its files in their order; what is damaged is an error") {
    const Disk disk;
    const std::string text(5000, 'x');
    Bytes bytes = archive({{"b.xml", "<b/>"}, {"folder/", ""}, {"folder/a.xml", text}, {"empty", ""}});
    // Files come in the order of the archive, not of the alphabet. The folder entry is left out,
    // the empty file is not.
    CHECK(listed(bytes) == "b.xml=<b/>;folder/a.xml=" + text + ";empty=;");
    CHECK(listed(archive({{"a", "a"}, {"locked", "secret", true}})) == "a=a;locked=;error");
    CHECK(listed({1, 2, 3}) == "error");
    CHECK(listed({}) == "error");
    for (size_t i = 0; i < bytes.size(); ++i) { // every single damage: an error or the right content, never a crash
        Bytes damaged = bytes;
        damaged[i] ^= 0x55;
        const std::string list = listed(damaged);
        // The right list has 5032 characters: 11 for the first file, 5014 for the long one and 7
        // for the empty one. 5100 leaves a little room and still catches content that grew.
        if (!list.ends_with("error")) CHECK(list.size() <= 5100);
    }
}

TEST_CASE("a package is unpacked whole or not at all, and never outside") {
    const Disk disk;
    Disk::put(disk.storage / "data/old.xml", "old");
    const Unpacked good = unpacked(archive(
        {{"data/new.xml", "new"}, {"data/old.xml", "newer"}, {"note.txt", "-"}, {"../../evil", "-"}, {"/evil", "-"}}));
    CHECK(good.error.empty());
    // Only the two files below "data" count. The filter drops the note, and the names that lead
    // outside are skipped without failing the package.
    CHECK(good.files.size() == 2);
    CHECK(Disk::get(disk.storage / "data/old.xml") == "newer");
    CHECK_FALSE(std::filesystem::exists(disk.storage / "note.txt"));
    CHECK_FALSE(std::filesystem::exists(disk.root / "evil"));
    CHECK_FALSE(std::filesystem::exists(disk.user / "unpacking"));

    // The first entry is readable and the second is not. The first must not have replaced the old
    // file by the time the error is found.
    CHECK_FALSE(unpacked(archive({{"data/old.xml", "broken"}, {"locked", "-", true}})).error.empty());
    CHECK(Disk::get(disk.storage / "data/old.xml") == "newer");
    CHECK_FALSE(unpacked({9, 9, 9}).error.empty());
    // A package of which nothing is left after the filter counts as an error.
    CHECK_FALSE(unpacked(archive({{"only.txt", "-"}})).error.empty());
}
