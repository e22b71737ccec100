/*
 * Stores typed values under text keys and hands them back only as the type they were stored with.
 * The putters end in put(), while the typed getters share one lookup that turns a missing key and
 * a wrong type into the same empty result. fromMap() and toMap() translate to and from the looser
 * Value, and toString() writes log text; all three descend into nested objects by recursion.
 */
#include "platform/net/KeyedObject.h"

#include "platform/base/trace.h"
#include "platform/data/Value.h"

#include <cmath>
#include <fmt/core.h>
#include <utility>

namespace platform {

namespace {

// std::get_if gives null both for a null pointer, which stands for a missing key, and for another
// type, so one test covers both. The value is returned as a copy.
template <class T> std::optional<T> valueOfType(const KeyedValue* value) {
    if (const T* typed = std::get_if<T>(value)) return *typed;
    return std::nullopt;
}

// Picks the smallest type that holds a whole number: 7 becomes an int32_t, 3000000000 an int64_t
// and 0.5 a float.
KeyedValue narrowestNumber(double number) {
    // NaN differs from itself and so takes the float path. Infinities and numbers from 2^63 up are
    // caught by the second test, because converting them to int64_t would be undefined.
    if (number != std::trunc(number) || std::abs(number) >= 0x1p63) return static_cast<float>(number);
    const auto whole = static_cast<int64_t>(number);
    if (std::in_range<int32_t>(whole)) return static_cast<int32_t>(whole);
    return whole;
}

struct ToValue {
    Value operator()(const KeyedObject& object) const { return object.toMap(); }
    Value operator()(const auto& plain) const { return plain; }
};

// An int32_t or a bool matches the last overload exactly, so neither is widened to int64_t and
// given an "L". That suffix and the decimal point let the log tell the number types apart.
struct ToLogText {
    std::string operator()(const std::string& text) const { return '"' + printable(text) + '"'; }
    std::string operator()(int64_t number) const { return fmt::format("{}L", number); }
    std::string operator()(float number) const { return fmt::format("{:.1f}", number); }
    std::string operator()(const KeyedObject& object) const { return object.toString(); }
    std::string operator()(auto plain) const { return fmt::format("{}", plain); }
};

} // namespace

std::string printable(std::string_view text) {
    constexpr size_t maxLength = 120;
    std::string shown(text.substr(0, maxLength));
    for (char& letter : shown)
        if (letter < ' ' || letter > '~') letter = '?';
    return text.size() > maxLength ? shown + "..." : shown;
}

KeyedObject& KeyedObject::put(std::string_view key, KeyedValue value) {
    entries_[key] = std::move(value);
    return *this;
}

// The explicit std::string is needed because a string_view does not convert to one implicitly.
KeyedObject& KeyedObject::putText(std::string_view key, std::string_view text) { return put(key, std::string(text)); }
KeyedObject& KeyedObject::putInt(std::string_view key, int32_t number) { return put(key, number); }
KeyedObject& KeyedObject::putLong(std::string_view key, int64_t number) { return put(key, number); }
KeyedObject& KeyedObject::putFloat(std::string_view key, double number) { return put(key, static_cast<float>(number)); }
KeyedObject& KeyedObject::putBool(std::string_view key, bool flag) { return put(key, flag); }
KeyedObject& KeyedObject::putObject(std::string_view key, KeyedObject object) { return put(key, std::move(object)); }

std::optional<std::string> KeyedObject::getText(std::string_view key) const {
    return valueOfType<std::string>(entries_.find(key));
}

std::optional<int32_t> KeyedObject::getInt(std::string_view key) const {
    return valueOfType<int32_t>(entries_.find(key));
}

std::optional<int64_t> KeyedObject::getLong(std::string_view key) const {
    return valueOfType<int64_t>(entries_.find(key));
}

std::optional<float> KeyedObject::getFloat(std::string_view key) const {
    const std::optional<float> number = valueOfType<float>(entries_.find(key));
    // A NaN or an infinity counts as missing here, although has() still reports the key and
    // toMap() still passes the value on.
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<bool> KeyedObject::getBool(std::string_view key) const { return valueOfType<bool>(entries_.find(key)); }

// Points into this object's own entry rather than to a copy, so it must not be used after that
// entry is erased or this object is gone.
const KeyedObject* KeyedObject::getObject(std::string_view key) const {
    return std::get_if<KeyedObject>(entries_.find(key));
}

KeyedObject* KeyedObject::getObject(std::string_view key) { return std::get_if<KeyedObject>(entries_.find(key)); }

bool KeyedObject::has(std::string_view key) const { return entries_.has(key); }
bool KeyedObject::erase(std::string_view key) { return entries_.erase(key); }
size_t KeyedObject::size() const { return entries_.size(); }
bool KeyedObject::operator==(const KeyedObject& other) const { return entries_ == other.entries_; }

// An unsupported value costs only its own entry: it is logged and the rest of the map is still
// converted.
KeyedObject KeyedObject::fromMap(const ValueMap& map) {
    KeyedObject object;
    for (const auto& [key, value] : map) {
        switch (value.kind()) {
        case Value::Kind::Text: object.putText(key, value.text()); break;
        case Value::Kind::Flag: object.putBool(key, value.flag()); break;
        case Value::Kind::Number: object.put(key, narrowestNumber(value.number())); break;
        case Value::Kind::Map: object.putObject(key, fromMap(value.map())); break;
        default: trace("KeyedObject :: the value of \"{}\" can't be sent", key);
        }
    }
    return object;
}

ValueMap KeyedObject::toMap() const {
    ValueMap map;
    for (const auto& [key, value] : entries_) map[key] = std::visit(ToValue(), value);
    return map;
}

std::string KeyedObject::toString() const {
    std::string text;
    // The text is empty only before the first entry, which therefore gets no comma. Keys go
    // through printable() too, as they can come from outside just like the texts.
    for (const auto& [key, value] : entries_)
        text += fmt::format("{}{}: {}", text.empty() ? "" : ", ", printable(key), std::visit(ToLogText(), value));
    return '{' + text + '}';
}

} // namespace platform
