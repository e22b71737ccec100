#pragma once
// The payload of a multiplayer message: a map from text keys to values of six types.
//
//     KeyedObject update;
//     update.putObject("s", KeyedObject().putFloat("x", 10).putFloat("y", 20)).putLong("t", now);
//
//     if (const KeyedObject* position = update.getObject("s")) x = position->getFloat("x").value_or(x);
//
// The contents come from strangers, so a getter converts nothing: it gives a value only if the key has exactly its
// type.

#include "platform/data/Map.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

namespace platform {

struct KeyedValue;
class Value;

class KeyedObject {
public:
    // These add a value or replace the key's value, and return the object.
    KeyedObject& putText(std::string_view key, std::string_view text);
    KeyedObject& putInt(std::string_view key, int32_t number);
    KeyedObject& putLong(std::string_view key, int64_t number);
    KeyedObject& putFloat(std::string_view key, double number); // Rounds the number to 32 bits.
    KeyedObject& putBool(std::string_view key, bool flag);
    KeyedObject& putObject(std::string_view key, KeyedObject object);
    KeyedObject& put(std::string_view key, KeyedValue value);

    [[nodiscard]] std::optional<std::string> getText(std::string_view key) const;
    [[nodiscard]] std::optional<int32_t> getInt(std::string_view key) const;
    [[nodiscard]] std::optional<int64_t> getLong(std::string_view key) const;
    [[nodiscard]] std::optional<float> getFloat(std::string_view key) const; // Never gives NaN or an infinity.
    [[nodiscard]] std::optional<bool> getBool(std::string_view key) const;
    [[nodiscard]] const KeyedObject* getObject(std::string_view key) const; // Null if there is none.
    [[nodiscard]] KeyedObject* getObject(std::string_view key);

    [[nodiscard]] bool has(std::string_view key) const;
    bool erase(std::string_view key); // Returns whether the key was there.
    [[nodiscard]] size_t size() const;
    [[nodiscard]] bool empty() const { return size() == 0; }
    // The entries in the order of insertion: for (const auto& [key, value] : object.entries())
    [[nodiscard]] const Map<KeyedValue>& entries() const { return entries_; }

    // Converts a map. A whole number becomes an integer or a long, any other a float. Values that have no type here,
    // such as lists, are left out.
    [[nodiscard]] static KeyedObject fromMap(const Map<Value>& map);
    [[nodiscard]] Map<Value> toMap() const;

    // Formats the object for the log, with texts quoted and cut short: {s: {x: 10.0, y: 20.0}, t: 500L}
    [[nodiscard]] std::string toString() const;

    bool operator==(const KeyedObject& other) const; // Compares types and values, and ignores the order.

private:
    Map<KeyedValue> entries_;
};

// A text, an integer, a long, a float, a boolean or an object: std::get_if<KeyedObject>(&value).
struct KeyedValue : std::variant<std::string, int32_t, int64_t, float, bool, KeyedObject> {
    using variant::variant;
};

// Makes a stranger's text fit for the log: one short line of ASCII.
[[nodiscard]] std::string printable(std::string_view text);

} // namespace platform
