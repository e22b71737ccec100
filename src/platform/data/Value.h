#pragma once
// A dynamically typed value: none, flag (bool), number, text, list, map, bytes, XML element or object. None, NaN and ""
// are three different values.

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
    Value(Value&& other) noexcept : data_(std::exchange(other.data_, {})) {} // Leaves `other` none.
    Value& operator=(const Value& other) { return *this = Value(other); }    // `other` may be a part of this.
    Value& operator=(Value&& other) noexcept {
        data_ = std::exchange(other.data_, {});
        return *this;
    }
    Value(std::nullptr_t) {}
    template <std::same_as<bool> T> Value(T flag) : data_(flag) {} // A template, so that pointers don't convert.
    template <detail::Real T> Value(T number) : data_(static_cast<double>(number)) {}
    template <class T> Value(const std::optional<T>& optional) {
        if (optional) *this = Value(*optional);
    }
    Value(std::string text) : data_(std::move(text)) {}
    Value(std::string_view text) : data_(std::string(text)) {}
    Value(const char* text) : data_(std::string(text)) {}
    Value(List list) : data_(Box<List>(std::move(list))) {}
    Value(ValueMap map) : data_(Box<ValueMap>(std::move(map))) {}
    Value(Bytes bytes) : data_(Box<Bytes>(std::move(bytes))) {}
    Value(Xml element); // A null element gives none.
    Value(Ref<Object> object);
    template <std::derived_from<Object> T> Value(T* object) : Value(Ref<Object>(object)) {}
    template <class T> Value(const Ref<T>& object) : Value(Ref<Object>(object)) {}

    Kind kind() const { return static_cast<Kind>(data_.index()); }
    bool none() const { return kind() == Kind::None; }

    // These convert to the requested type: numbers and numeric texts convert both ways, and the only true text is
    // "true". A value that can't be converted gives false, NaN, "", or an empty list or map.
    bool flag() const;
    double number() const;
    std::string text() const; // Joins lists with ","; gives an element's text, or its markup if it has children.
    const List& list() const;
    const ValueMap& map() const;
    const Bytes& bytes() const;
    Xml element() const;
    Object* object() const;
    template <class T> T* as() const { return dynamic_cast<T*>(object()); }

    List& list(); // The mutable accessors first turn the value into that kind.
    ValueMap& map();

    const Value& operator[](std::string_view key) const { return map()[key]; } // None if missing.
    Value& operator[](std::string_view key) { return map()[key]; }

    bool equals(const Value&) const;                    // Compares with conversion: "2" equals 2.
    friend bool operator==(const Value&, const Value&); // Compares strictly: the kinds must match.

private:
    template <class T> class Box { // A heap-allocated value that is copied with its holder.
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
    std::variant<std::monostate, bool, double, std::string, Box<List>, Box<ValueMap>, Box<Bytes>, Xml, Ref<Object>>
        data_;
};

} // namespace platform
