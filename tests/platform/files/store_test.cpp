/*
 * Checks stores of values that are kept on disk between runs. The cases change the values in
 * memory, ask for a write by flush() or writeAll(), and then read the file directly to see what
 * arrived. flush() only asks for a write, which comes when the loop runs, so its results are
 * waited for, while writeAll() is followed by a look at the disk at once. The later cases put
 * damaged files, blocked paths and exchanged folders in the way.
 */
#include "platform/files/LocalStore.h"

#include "platform/data/records.h"

#include "support/disk.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
// Reads the file past the store, so that the values in memory cannot pass for written ones. "none"
// stands for a missing file.
Value stored(const Disk& disk, std::string_view name) {
    const auto bytes = readNativeFile(disk.user / "stores" / name);
    return bytes ? restored(*bytes) : Value("none");
}

struct Keeper : Object { // Whoever owns the values of a store.
    std::string told;
    void writes() { told += "writes "; }
    void fails(const std::string&) { told += "fails "; }
    void recovers() { told += "recovers "; }
};
} // namespace

TEST_CASE("a store is written once for all calls of a turn, cleared with its copy, and opened again as it was") {
    const Disk disk;
    auto store = LocalStore::open("test-main");
    CHECK(store->size() == 0);
    // Two owners of the same name share one object. With two copies, the last one written would
    // undo the other's changes.
    CHECK(LocalStore::open("test-main") == store);

    const auto keeper = make<Keeper>();
    store->writing.add(keeper.get(), &Keeper::writes);
    store->values["coins"] = 1;
    store->flush();
    store->values["coins"] = 2;
    store->flush();
    CHECK(store->size() > 0);
    // Both calls have only asked for a write so far. It takes the values as they are when it
    // begins, so 2 arrives and 1 is never seen on disk.
    CHECK(stored(disk, "test-main") == Value("none"));
    CHECK(waitUntil([&] { return stored(disk, "test-main")["coins"] == Value(2); }));
    CHECK(keeper->told == "writes ");

    store->values["coins"] = 3;
    LocalStore::writeAll();
    CHECK(stored(disk, "test-main")["coins"] == Value(3));
    store->clear();
    // A cleared store has its file removed, not replaced by an empty one.
    LocalStore::writeAll();
    CHECK_FALSE(std::filesystem::exists(disk.user / "stores/test-main"));
}

TEST_CASE("what changes during a write is written after it") {
    const Disk disk;
    const auto store = LocalStore::open("test-busy");
    // The second round changes the value after the first write was begun. That write may finish
    // without the 2, so the store must notice that it has to write again.
    for (const int coins : {1, 2}) {
        store->values["coins"] = coins;
        store->flush();
        Loop::runDue(); // The first write begins.
    }
    CHECK(waitUntil([&] { return stored(disk, "test-busy")["coins"] == Value(2); }));
}

TEST_CASE("a damaged store is kept beside a new one, like the damaged ones before it") {
    const Disk disk;
    // Both rounds use the same name. The first damaged file is set aside as ".damaged", so the
    // second needs the number 2 to leave it untouched.
    for (const std::string games : {"no store at all", "neither"}) {
        Disk::put(disk.user / "stores/test-damaged", games);
        CHECK(LocalStore::open("test-damaged")->values.empty());
    }
    CHECK(Disk::get(disk.user / "stores/test-damaged.damaged") == "no store at all");
    CHECK(Disk::get(disk.user / "stores/test-damaged.damaged2") == "neither");
}

TEST_CASE("what could not be written is reported once, and written the next time") {
    const Disk disk;
    auto store = LocalStore::open("test-full");
    const auto keeper = make<Keeper>();
    store->writeFailed.add(keeper.get(), &Keeper::fails);
    store->recovered.add(keeper.get(), &Keeper::recovers);
    // A plain file takes the place of the folder, so nothing can be created below it and the write
    // fails.
    Disk::put(disk.user / "stores", "in the way");
    store->values["a"] = "b";
    LocalStore::writeAll();
    CHECK(waitUntil([&] { return store->failing(); }));
    CHECK(lastWriteError() == "Not a directory");
    std::filesystem::remove(disk.user / "stores");
    // No value was changed since the failure. The store itself has to remember that it still owes
    // a write.
    LocalStore::writeAll();
    CHECK(stored(disk, "test-full")["a"] == Value("b"));
    CHECK(waitUntil([&] { return !store->failing(); }));
    // One word for each change of state, not one for each attempt.
    CHECK(keeper->told == "fails recovers ");
}

TEST_CASE("games on a card that was mounted late are not overwritten, and saving goes on without it") {
    const Disk disk;
    REQUIRE(lockUserFolder());
    auto store = LocalStore::open("test-replaced");
    const auto save = [&](int coins) {
        store->values["coins"] = coins;
        LocalStore::writeAll();
    };
    save(1);
    const std::filesystem::path away = disk.root / "away";
    // The path stays the same but now leads to another folder, as when a card is mounted over it.
    // The path alone therefore cannot tell the store where its file belongs.
    std::filesystem::rename(disk.user, away);
    Disk::put(disk.user / "stores/test-replaced", "an older child's games");
    save(2);
    CHECK(Disk::get(disk.user / "stores/test-replaced") == "an older child's games");
    CHECK(waitUntil([&] { return store->failing(); }));

    std::filesystem::remove_all(disk.user);
    std::filesystem::rename(away, disk.user);
    // The 2 was refused and has lived in memory only. It reaches the disk with the next write,
    // once the old folder is back.
    CHECK(stored(disk, "test-replaced")["coins"] == Value(1));
    LocalStore::writeAll();
    CHECK(stored(disk, "test-replaced")["coins"] == Value(2));

    // Unlike above, no other folder has taken the place, so nothing foreign could be overwritten
    // and the folder is made anew.
    std::filesystem::remove_all(disk.user); // What was deleted is saved again.
    save(3);
    CHECK(stored(disk, "test-replaced")["coins"] == Value(3));
}

TEST_CASE("the user folder can be locked only once") {
    const Disk disk;
    CHECK(lockUserFolder());
    // The second attempt is refused even within the same process.
    CHECK_FALSE(lockUserFolder());
}
