#pragma once
// A string-keyed map that keeps insertion order. Small maps are searched linearly; larger ones have a hash index.

#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace platform {

class KeyIndex { // The hash index of a Map, compiled once for all value types.
protected:
    struct Keys { // A strided view of the keys, which are the first member of each entry.
        const void* first;
        size_t size, stride;
        const std::string& operator[](size_t i) const {
            return *reinterpret_cast<const std::string*>(static_cast<const char*>(first) + i * stride);
        }
    };
    static constexpr size_t missing = ~size_t(0);

    size_t indexOf(Keys, std::string_view key) const;
    void added(Keys); // Indexes the entry that was just appended.
    void rebuild(Keys);

private:
    void insertSlot(Keys, size_t at);
    std::vector<uint32_t> slots_; // Open addressing: 0 is empty, otherwise the entry's index plus 1.
};

template <class T> class Map : KeyIndex {
public:
    struct Entry {
        std::string key;
        T value;
    };
    Map() = default;
    Map(std::initializer_list<Entry> entries) {
        for (const Entry& entry : entries) (*this)[entry.key] = entry.value;
    }

    const T* find(std::string_view key) const {
        const size_t at = indexOf(keys(), key);
        return at == missing ? nullptr : &entries_[at].value;
    }
    T* find(std::string_view key) { return const_cast<T*>(std::as_const(*this).find(key)); }
    bool has(std::string_view key) const { return find(key); }

    const T& operator[](std::string_view key) const { // Returns a default value if the key is missing.
        static const T none{};
        const T* found = find(key);
        return found ? *found : none;
    }
    T& operator[](std::string_view key) { // Inserts the key if it is missing.
        if (T* found = find(key)) return *found;
        entries_.push_back({std::string(key), T{}});
        added(keys());
        return entries_.back().value;
    }
    bool erase(std::string_view key) {
        const size_t at = indexOf(keys(), key);
        if (at == missing) return false;
        entries_.erase(entries_.begin() + static_cast<ptrdiff_t>(at));
        rebuild(keys());
        return true;
    }
    void clear() { *this = {}; }

    size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    friend bool operator==(const Map& a, const Map& b) { // Ignores the order.
        if (a.size() != b.size()) return false;
        for (const Entry& entry : a) {
            const T* other = b.find(entry.key);
            if (!other || !(*other == entry.value)) return false;
        }
        return true;
    }

private:
    Keys keys() const { return {entries_.data(), entries_.size(), sizeof(Entry)}; }
    std::vector<Entry> entries_;
};

} // namespace platform
