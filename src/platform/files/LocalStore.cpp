/*
 * Keeps a map of values in memory and saves it through a single serial queue. flush() marks the
 * store and schedules write(), which serialises the map and hands it to the queue unless it equals
 * the last state. written() receives the outcome, reports a change between failure and success,
 * and writes again if a flush was requested in the meantime. Open stores are tracked weakly, so a
 * name leads to its living instance.
 */
#include "platform/files/LocalStore.h"

#include "platform/base/Loop.h"
#include "platform/base/workers.h"
#include "platform/data/records.h"
#include "platform/files/places.h"

#include <atomic>
#include <fmt/core.h>
#include <unistd.h>

namespace platform {

namespace {
SerialQueue storeQueue; // Serialised, so that an older state never overwrites a newer one.

struct OpenStore {
    std::string name;
    Weak<LocalStore> store;
};
std::vector<OpenStore>& stores() {
    static auto* opened = new std::vector<OpenStore>;
    // Entries of destroyed stores are dropped at each access, so the callers get only living ones.
    std::erase_if(*opened, [](const OpenStore& one) { return !one.store; });
    return *opened;
}

// An empty map gives no bytes at all, which put() takes as an order to delete the file.
Bytes serialise(const ValueMap& values) {
    Bytes bytes;
    if (!values.empty()) store(values, bytes);
    return bytes;
}

bool put(const std::string& path, const Bytes& bytes) {
    if (!holdsUserFolder()) return false;
    // A file that is already missing counts as deleted.
    return bytes.empty() ? ::unlink(path.c_str()) == 0 || errno == ENOENT : writeNativeFile(path, bytes, Flush::Yes);
}

void add(std::function<bool()> work, Callback<bool&> done) {
    storeQueue.add(withCallback(std::move(work), std::move(done), Priority::Low)); // An fsync can be slow.
}
} // namespace

Ref<LocalStore> LocalStore::open(std::string_view name) {
    for (const OpenStore& opened : stores())
        if (opened.name == name) return opened.store.get();
    auto store = make<LocalStore>(pathOf(name));
    stores().push_back({std::string(name), store});
    return store;
}

std::string LocalStore::pathOf(std::string_view name) { return fmt::format("{}/stores/{}", userFolder(), name); }

struct LocalStore::Snapshot {
    Bytes bytes;
    std::atomic<bool> failed = false; // The write failed.
};

LocalStore::LocalStore(std::string path) : path_(std::move(path)) {
    storeQueue.finish(); // An earlier instance may still be writing.
    Bytes bytes = readNativeFile(path_).value_or(Bytes());
    const Value stored = restored(bytes);
    // Without a last state, the next write() cannot be skipped as unchanged.
    if (stored.kind() != Value::Kind::Map) setAside(path_);
    else last_ = std::make_shared<Snapshot>(std::move(bytes));
    values = stored.map();
}

size_t LocalStore::size() const { return serialise(values).size(); }

void LocalStore::setFileAside() {
    // A write still in the queue would otherwise recreate the file after it has been moved away.
    storeQueue.finish();
    setAside(path_);
    last_ = nullptr;
}

void LocalStore::flush() {
    // The flag is set even when a write is in progress; written() finds it and writes again, so
    // the request is not lost.
    if (std::exchange(flushRequested_, true) || writeInProgress_) return;
    later({this, [](Ref<LocalStore>& store) { store->write(); }, this});
}

void LocalStore::clear() {
    values = {};
    flush();
}

void LocalStore::write() {
    writing.dispatchInTurns();
    // Cleared only after the listeners have run, since the values they change are included in the
    // state serialised next.
    flushRequested_ = false;
    auto snapshot = std::make_shared<Snapshot>(serialise(values));
    // Equal bytes are skipped only if their write has not failed; after a failure the same state
    // must be tried again.
    if (last_ && !last_->failed && snapshot->bytes == last_->bytes) return;
    last_ = snapshot;
    writeInProgress_ = true;
    const auto put = [path = path_, snapshot] {
        snapshot->failed = !platform::put(path, snapshot->bytes);
        return !snapshot->failed;
    };
    add(put, {this, &LocalStore::written});
}

void LocalStore::written(bool succeeded) {
    writeInProgress_ = false;
    const bool wasFailing = std::exchange(failing_, !succeeded);
    if (failing_ && !wasFailing) writeFailed.dispatchInTurns(lastWriteError());
    if (wasFailing && !failing_) recovered.dispatchInTurns();
    if (flushRequested_) write();
}

void LocalStore::writeBeside(std::string location, Bytes bytes, Callback<bool&> done) {
    add([=, bytes = std::move(bytes)] { return holdsUserFolder() && writeFile(location, bytes); }, std::move(done));
}

void LocalStore::writeAll() {
    // Iterates over a copy, because listeners of `writing` may open stores and so change the
    // original vector.
    for (const OpenStore& opened : std::vector(stores())) opened.store->write();
    storeQueue.finish();
}

} // namespace platform
