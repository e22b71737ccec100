#include "game/managers/LongTermMemoryManager.h"

#include "engine/util/StringUtil.h"
#include "platform/base/trace.h"
#include "platform/data/records.h"

#include <filesystem>

namespace game {

namespace {

constexpr auto maxDepth = 4;
constexpr char playersStore[] = "quorventia";

// Returns the players' profiles in a store of an older edition. Returns none if they are missing or damaged.
Value profilesIn(const std::string& path) {
    const Value profiles = restored(readNativeFile(path).value_or(Bytes()))["profiles"];
    return restored(profiles.bytes()).map().empty() ? Value() : profiles;
}

} // namespace

LongTermMemoryManager::LongTermMemoryManager()
    : store_(LocalStore::open(playersStore)), developer_(LocalStore::open("quorventia_dev")) {
    if (store_->size() > 0) trace("LongTermMemoryManager :: found lso at global location");
    else if (!fileExists("app-storage:/profiles")) takeOverOlderStore(); // The backup is later than any older store.
}

// Older editions kept the players in a folder named after the program. Their file is renamed, so that no moment finds
// it missing, and of its values only the players' profiles hold. What can't be read stays where it is.
void LongTermMemoryManager::takeOverOlderStore() {
    for (const std::string place : {"default", "Shell.swf", "IosShell.swf", "MobileShell.swf"}) {
        const std::string older = LocalStore::pathOf(place + '/' + playersStore);
        std::error_code error;
        if (!std::filesystem::exists(older, error)) continue;
        const Value profiles = profilesIn(older);
        if (profiles.none()) error = std::make_error_code(std::errc::illegal_byte_sequence);
        else std::filesystem::rename(older, LocalStore::pathOf(playersStore), error);
        if (error) {
            trace("LongTermMemoryManager :: Error getting lso {} : {}", place, error.message());
            continue;
        }
        trace("LongTermMemoryManager :: found lso at {} location.", place);
        store_ = nullptr; // So that the file is read.
        store_ = LocalStore::open(playersStore);
        store_->values = {{"profiles", profiles}};
        return;
    }
    trace("LongTermMemoryManager :: No backup lso found.");
}

const Value& LongTermMemoryManager::data(std::string_view key) const {
    static const Value nothing;
    const auto path = StringUtil::split(key, '.');
    if (path.size() > maxDepth) return nothing;
    const Value* value = &std::as_const(store_->values)[path[0]];
    for (size_t i = 1; i < path.size(); ++i) value = &(*value)[path[i]];
    return *value;
}

void LongTermMemoryManager::save(std::string_view key, Value saved) {
    const auto path = StringUtil::split(key, '.');
    if (path.size() <= maxDepth) {
        Value* value = &store_->values[path[0]];
        for (size_t i = 1; i < path.size(); ++i) value = &(*value)[path[i]];
        *value = std::move(saved);
    }
    store_->flush();
}

void LongTermMemoryManager::clear() {
    store_->clear();
    developer_->clear();
}

void LongTermMemoryManager::setDevProperty(std::string_view key, Value value) {
    developer_->values[key] = std::move(value);
    developer_->flush();
}

void LongTermMemoryManager::addDevCommand(std::string_view command) {
    Value::List& history = developer_->values["commands"].list();
    if (history.empty() || !(history.front() == Value(command))) history.insert(history.begin(), command);
}

void LongTermMemoryManager::clearDevCommandHistory() { developer_->clear(); }

const Value::List& LongTermMemoryManager::devCommandHistory() const { return getDevProperty("commands").list(); }

} // namespace game
