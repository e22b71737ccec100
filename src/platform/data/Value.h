#pragma once
// The one variant for data of any kind: none, flag, number, text, list, map, bytes, XML element, object.
// None, not-a-number and "" are three different things.

#include "platform/base/Object.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace platform {

class Value;
using ValueMap = Map<Value>;

namespace detail {
template <class T>
concept Real = std::is_arithmetic_v<T> && !std::same_as<T, bool>;
}

class Value {
public:
    using List = std::vector<Value>;
    using Bytes = std::vector<uint8_t>;
    enum class Kind : uint8_t { None, Flag, Number, Text, List, Map, Bytes, Element, Object };

    Value() = default;
    Value(const Value&) = default;
    Value(Value&& other) noexcept : is_(std::exchange(other.is_, {})) {}  // what was moved from is none
    Value& operator=(const Value& other) { return *this = Value(other); } // may be given a part of itself
    Value& operator=(Value&& other) noexcept {
        is_ = std::exchange(other.is_, {});
        return *this;
    }
    Value(std::nullptr_t) {}
    template <std::same_as<bool> T> Value(T flag) : is_(flag) {} // no pointer passes for a flag
    template <detail::Real T> Value(T number) : is_(static_cast<double>(number)) {}
    template <class T> Value(const std::optional<T>& perhaps) {
        if (perhaps) *this = Value(*perhaps);
    }
    Value(std::string text) : is_(std::move(text)) {}
    Value(std::string_view text) : is_(std::string(text)) {}
    Value(const char* text) : is_(std::string(text)) {}
    Value(List list) : is_(Box<List>(std::move(list))) {}
    Value(ValueMap map) : is_(Box<ValueMap>(std::move(map))) {}
    Value(Bytes bytes) : is_(Box<Bytes>(std::move(bytes))) {}
    Value(Xml element); // no element is none
    Value(Ref<Object> object);
    template <std::derived_from<Object> T> Value(T* object) : Value(Ref<Object>(object)) {}
    template <class T> Value(const Ref<T>& object) : Value(Ref<Object>(object)) {}

    Kind kind() const { return static_cast<Kind>(is_.index()); }
    bool none() const { return kind() == Kind::None; }

    // As the kind asked for: a text that reads as a number is one, and the other way round; only the text "true"
    // is a set flag. What can't be read gives false, not-a-number, "", or an empty list or map.
    bool flag() const;
    double number() const;
    std::string text() const; // lists joined with ",", an element's text or, if it has children, its markup
    const List& list() const;
    const ValueMap& map() const;
    const Bytes& bytes() const;
    Xml element() const;
    Object* object() const;
    template <class T> T* as() const { return dynamic_cast<T*>(object()); }

    List& list(); // for writing; becomes one
    ValueMap& map();

    const Value& operator[](std::string_view key) const { return map()[key]; } // none when missing
    Value& operator[](std::string_view key) { return map()[key]; }

    bool equals(const Value&) const;                    // loosely: "2" equals 2
    friend bool operator==(const Value&, const Value&); // exactly: the kind counts

private:
    template <class T> class Box { // a value behind a pointer, copied with its holder
    public:
        explicit Box(T value) : held_(new T(std::move(value))) {}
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

} // namespace platform
