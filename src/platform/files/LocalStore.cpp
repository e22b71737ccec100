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
Lane lane; // an older state never comes after a newer one

struct Opened {
    std::string name;
    Weak<LocalStore> store;
};
std::vector<Opened>& stores() {
    static auto* opened = new std::vector<Opened>;
    std::erase_if(*opened, [](const Opened& one) { return !one.store; });
    return *opened;
}

Bytes packed(const ValueMap& values) {
    Bytes bytes;
    if (!values.empty()) store(values, bytes);
    return bytes;
}

bool put(const std::string& path, const Bytes& bytes) {
    return bytes.empty() ? ::unlink(path.c_str()) == 0 || errno == ENOENT : writeNativeFile(path, bytes, Flush::Yes);
}

void add(std::function<bool()> work, Callback<bool&> done) {
    lane.add(answered(std::move(work), std::move(done), Haste::No)); // the disk may take a while
}
} // namespace

Ref<LocalStore> LocalStore::open(std::string_view name) {
    for (const Opened& opened : stores())
        if (opened.name == name) return opened.store.get();
    auto store = make<LocalStore>(fmt::format("{}/stores/{}", userFolder(), name));
    stores().push_back({std::string(name), store});
    return store;
}

struct LocalStore::Copy {
    Bytes bytes;
    std::atomic<bool> lost = false; // it could not be written
};

LocalStore::LocalStore(std::string path) : path_(std::move(path)) {
    lane.finish(); // it may have been open before
    Bytes bytes = readNativeFile(path_).value_or(Bytes());
    const Value kept = restored(bytes);
    if (kept.none()) setAside(path_);
    else last_ = std::make_shared<Copy>(std::move(bytes));
    values = kept.map();
}

size_t LocalStore::size() const { return packed(values).size(); }

void LocalStore::flush() {
    if (std::exchange(asked_, true) || busy_) return;
    later({this, [](Ref<LocalStore>& store) { store->write(); }, this});
}

void LocalStore::clear() {
    values = {};
    flush();
}

void LocalStore::write() {
    writing.dispatchInTurns();
    asked_ = false;
    auto copy = std::make_shared<Copy>(packed(values));
    if (last_ && !last_->lost && copy->bytes == last_->bytes) return;
    last_ = copy;
    busy_ = true;
    const auto put = [path = path_, copy] {
        copy->lost = !platform::put(path, copy->bytes);
        return !copy->lost;
    };
    add(put, {this, &LocalStore::written});
}

void LocalStore::written() {
    busy_ = false;
    if (asked_) write();
}

void LocalStore::writeBeside(std::string place, Bytes bytes, Callback<bool&> done) {
    add([=, bytes = std::move(bytes)] { return writeFile(place, bytes); }, std::move(done));
}

void LocalStore::writeAll() {
    for (const Opened& opened : std::vector(stores())) opened.store->write();
    lane.finish();
}

} // namespace platform
