#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/files/LocalStore.h"

#include <string>
#include <string_view>

namespace game {

// What the device remembers: the players' store, and one for the developer's console. A key of the players' store may
// lead into maps, up to four names deep: "settings.sound.volume".
class LongTermMemoryManager : public Manager {
public:
    LongTermMemoryManager();

    const Value& data(std::string_view key) const; // none when missing
    void save(std::string_view key, Value);
    void clear(); // both stores
    void clear(std::string_view key) { save(key, {}); }
    const Ref<LocalStore>& store() const { return store_; }

    const Value& getDevProperty(std::string_view key) const { return developer_->values[key]; }
    void setDevProperty(std::string_view key, Value);
    void addDevCommand(std::string_view command); // unless it was the last one
    void clearDevCommandHistory();                // with all that the developer has set
    const Value::List& devCommandHistory() const; // newest first
    bool devConsoleUnlocked() const { return getDevProperty("unlocked").flag(); }
    void setDevConsoleUnlocked(bool unlocked) { setDevProperty("unlocked", unlocked); }

private:
    Ref<LocalStore> store_, developer_;
};

} // namespace game
