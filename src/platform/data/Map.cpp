/*
 * Finds the position of a key, by linear scan for up to 16 entries and by hashing with linear
 * probing beyond that. Map calls added() after each append, and rebuild() after an erase because
 * later positions shift.
 */
#include "platform/data/Map.h"

#include <functional>

namespace platform {

namespace {
constexpr size_t maxUnindexed = 16;
}

size_t KeyIndex::indexOf(Keys keys, std::string_view key) const {
    if (slots_.empty()) {
        for (size_t i = 0; i < keys.size; ++i)
            if (keys[i] == key) return i;
        return missing;
    }
    const size_t mask = slots_.size() - 1;
    for (size_t slot = std::hash<std::string_view>{}(key)&mask; slots_[slot]; slot = (slot + 1) & mask)
        if (keys[slots_[slot] - 1] == key) return slots_[slot] - 1;
    return missing;
}

void KeyIndex::added(Keys keys) {
    if (keys.size <= maxUnindexed) return;
    if (keys.size * 2 > slots_.size()) rebuild(keys);
    else insertSlot(keys, keys.size - 1);
}

void KeyIndex::rebuild(Keys keys) {
    slots_.clear();
    if (keys.size <= maxUnindexed) return;
    // 17 keys get 64 slots, and the 33rd forces 128. Sizes stay powers of two for the mask, and at
    // least half the slots stay free, so probing ends.
    size_t room = maxUnindexed * 4;
    while (room < keys.size * 3) room *= 2;
    slots_.resize(room);
    for (size_t i = 0; i < keys.size; ++i) insertSlot(keys, i);
}

void KeyIndex::insertSlot(Keys keys, size_t at) {
    const size_t mask = slots_.size() - 1;
    size_t slot = std::hash<std::string_view>{}(keys[at]) & mask;
    while (slots_[slot]) slot = (slot + 1) & mask;
    slots_[slot] = static_cast<uint32_t>(at + 1);
}

} // namespace platform
