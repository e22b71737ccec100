#include "game/managers/LongTermMemoryManager.h"

#include "engine/util/StringUtil.h"

namespace game {

static constexpr auto maxDepth = 4;

LongTermMemoryManager::LongTermMemoryManager()
    : store_(LocalStore::open("quorventia")), developer_(LocalStore::open("quorventia_dev")) {}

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
