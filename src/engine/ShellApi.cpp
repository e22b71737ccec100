#include "engine/ShellApi.h"

namespace engine {

bool ShellApi::add(const Class& key, Manager* manager) {
    if (manager->shellApi || !managers_.emplace(&key, manager).second) return false;
    manager->shellApi = this;
    manager->construct();
    managerAdded.dispatch(*manager);
    return true;
}

Manager* ShellApi::find(const Class& key) const {
    auto found = managers_.find(&key);
    return found == managers_.end() ? nullptr : found->second;
}

Ref<Manager> ShellApi::take(const Class& key) {
    Ref<Manager> manager = find(key);
    if (!manager) return nullptr;
    managers_.erase(&key);
    manager->destroy();
    managerRemoved.dispatch(*manager);
    return manager;
}

std::vector<Ref<Manager>> ShellApi::managers() const {
    std::vector<Ref<Manager>> all;
    for (auto& [key, manager] : managers_) all.push_back(manager);
    return all;
}

} // namespace engine
