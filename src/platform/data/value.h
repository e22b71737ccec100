#pragma once
// The one variant for data of any kind: none, flag, number, text, list, map, bytes, XML element, object.
// None, not-a-number and "" are three different things.

#include "platform/base/object.h"
#include "platform/data/xml.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace platform {

class ValueMap;

class Value {
public:
    using List = std::vector<Value>;
    using Bytes = std::vector<uint8_t>;
    enum class Kind : uint8_t { None, Flag, Number, Text, List, Map, Bytes, Element, Object };

    Value() = default;
    Value(std::nullptr_t) {}
    Value(bool flag) : is_(flag) {}
    Value(double number) : is_(number) {}
    Value(int number) : is_(double(number)) {}
    Value(uint32_t number) : is_(double(number)) {}
    Value(int64_t number) : is_(double(number)) {}
    Value(std::string text) : is_(std::move(text)) {}
    Value(std::string_view text) : is_(std::string(text)) {}
    Value(const char* text) : is_(std::string(text)) {}
    Value(List);
    Value(ValueMap);
    Value(Bytes);
    Value(Xml element) : is_(std::move(element)) {}
    Value(Ref<Object> object) : is_(std::move(object)) {}
    template <class T>
        requires std::is_base_of_v<Object, T>
    Value(T* object) : is_(Ref<Object>(object)) {}
    template <class T> Value(const Ref<T>& object) : is_(Ref<Object>(object)) {}

    Kind kind() const { return static_cast<Kind>(is_.index()); }
    bool none() const { return kind() == Kind::None; }

    // As the kind asked for: a text that reads as a number is one, and the other way round. What can't be read
    // gives false, not-a-number, "", or an empty list or map.
    bool flag() const;
    double number() const;
    std::string text() const;
    const List& list() const;
    const ValueMap& map() const;
    const Bytes& bytes() const;
    Xml element() const;
    Object* object() const;
    template <class T> T* as() const { return dynamic_cast<T*>(object()); }

    List& list(); // for writing; becomes one
    ValueMap& map();

    const Value& operator[](std::string_view key) const; // of a map; none when missing
    Value& operator[](std::string_view key);

    bool equals(const Value&) const; // loosely: "2" equals 2
    friend bool operator==(const Value&, const Value&); // exactly: the kind counts

private:
    template <class T> class Box { // a value behind a pointer, copied with its holder
    public:
        Box(T value) : held_(new T(std::move(value))) {}
        Box(const Box& other) : held_(new T(*other.held_)) {}
        Box(Box&& other) noexcept : held_(std::exchange(other.held_, nullptr)) {}
        Box& operator=(Box other) noexcept {
            std::swap(held_, other.held_);
            return *this;
        }
        ~Box() { delete held_; }
        T& operator*() const { return *held_; }

    private:
        T* held_;
    };
    std::variant<std::monostate, bool, double, std::string, Box<List>, Box<ValueMap>, Box<Bytes>, Xml, Ref<Object>> is_;
};

// Texts to values, in the order of adding.
class ValueMap {
public:
    struct Entry {
        std::string key;
        Value value;
        friend bool operator==(const Entry&, const Entry&) = default;
    };
    ValueMap() = default;
    ValueMap(std::initializer_list<Entry>);

    const Value* find(std::string_view key) const;
    Value* find(std::string_view key);
    bool has(std::string_view key) const { return find(key); }
    const Value& operator[](std::string_view key) const; // none when missing
    Value& operator[](std::string_view key);             // made when missing
    bool erase(std::string_view key);

    size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    friend bool operator==(const ValueMap&, const ValueMap&) = default;

private:
    std::vector<Entry> entries_;
};

} // namespace platform
