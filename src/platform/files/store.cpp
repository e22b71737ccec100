/*
 * Keeps named value maps in memory and saves each to a file of its own. open() hands out one
 * shared object per name. flush() defers write(), which packs the values and queues the bytes on
 * the lane unless they equal the last state queued; written() receives the outcome.
 */
#include "platform/files/store.h"

#include "platform/base/loop.h"
#include "platform/base/workers.h"
#include "platform/data/records.h"
#include "platform/files/places.h"

#include <fmt/core.h>
#include <unistd.h>

namespace platform {

namespace {
Lane lane; // an older state never comes after a newer one

struct Opened {
    std::string name;
    Ref<LocalStore> store;
};
std::vector<Opened>& stores() {
    static auto* opened = new std::vector<Opened>;
    return *opened;
}

// An empty map gives no bytes, which put() takes as an order to delete the file.
Bytes packed(const ValueMap& values) {
    Bytes bytes;
    if (!values.empty()) store(values, bytes);
    return bytes;
}

bool put(const std::string& path, const Bytes& bytes) {
    return bytes.empty() ? ::unlink(path.c_str()) == 0 || errno == ENOENT : writeNativeFile(path, bytes, Flush::Yes);
}
} // namespace

Ref<LocalStore> LocalStore::open(std::string_view name) {
    for (const Opened& opened : stores())
        if (opened.name == name) return opened.store;
    auto store = make<LocalStore>(fmt::format("{}/stores/{}", userFolder(), name));
    stores().push_back({std::string(name), store});
    return store;
}

LocalStore::LocalStore(std::string path) : path_(std::move(path)) {
    last_ = std::make_shared<Bytes>(readNativeFile(path_).value_or(Bytes()));
    values = restored(*last_).map();
}

size_t LocalStore::size() const { return packed(values).size(); }

void LocalStore::flush() {
    // Several calls before the next write() schedule it only once.
    if (!std::exchange(asked_, true)) later({this, &LocalStore::write});
}

void LocalStore::clear() {
    values = {};
    flush();
}

void LocalStore::write() {
    asked_ = false;
    auto bytes = std::make_shared<const Bytes>(packed(values));
    if (last_ && *bytes == *last_) return;
    // Recorded before the outcome is known, so the same state is not queued twice. After a failure
    // written() drops it, and the next write() goes ahead even if nothing has changed.
    last_ = bytes;
    lane.add(answered<bool>([path = path_, bytes] { return put(path, *bytes); }, {this, &LocalStore::written}));
}

void LocalStore::written(bool fine) {
    if (!fine) last_ = nullptr; // the next time it is tried again
}

void LocalStore::writeAll() {
    for (const Opened& opened : stores()) opened.store->write();
    lane.finish();
}

} // namespace platform
