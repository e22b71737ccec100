#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/files/LocalStore.h"

#include <string>
#include <string_view>

namespace game {

// Owns the persistent stores: one for the players and one for the developer console. Keys of the players' store may be
// dotted paths of up to four names: "settings.sound.volume".
class LongTermMemoryManager : public Manager {
public:
    LongTermMemoryManager();

    const Value& data(std::string_view key) const; // Returns none if the key is missing.
    void save(std::string_view key, Value);
    void clear(); // Clears both stores.
    void clear(std::string_view key) { save(key, {}); }
    const Ref<LocalStore>& store() const { return store_; }

    const Value& getDevProperty(std::string_view key) const { return developer_->values[key]; }
    void setDevProperty(std::string_view key, Value);
    void addDevCommand(std::string_view command); // Skips an immediate repetition.
    void clearDevCommandHistory();                // Also clears the developer properties.
    const Value::List& devCommandHistory() const; // Newest first.
    bool devConsoleUnlocked() const { return getDevProperty("unlocked").flag(); }
    void setDevConsoleUnlocked(bool unlocked) { setDevProperty("unlocked", unlocked); }

private:
    void takeOverOlderStore();

    Ref<LocalStore> store_, developer_;
};

} // namespace game
