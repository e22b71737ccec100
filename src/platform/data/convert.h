/*
 * Moves data between Value and C++ types chosen at compile time. toValue and fromValue test the
 * type case by case and call themselves for the contents of optionals, lists and maps, so nested
 * containers work. A struct that no case covers travels as a Boxed object holding a copy, and
 * fromValue copies it out again. Reflected fields and methods in classes.h use this pair for their
 * values and arguments.
 */
#pragma once
// Conversions between Value and ordinary C++ types.

#include "platform/base/geometry.h"
#include "platform/data/Value.h"
#include "platform/data/numbers.h"

#include <optional>

namespace platform {

// Wraps a plain struct in an Object, so that data can create it by name and set its fields:
//     void describe(ClassOf<Boxed<TextFormat>>& c) { c.named("text.Format").field("size", &TextFormat::size); }
template <class T> struct Boxed : Object, T {
    Boxed() = default;
    explicit Boxed(const T& plain) : T(plain) {}
};

namespace detail {
// These match the exact type, so const and references must be stripped from V first.
template <class V> constexpr bool isOptional = false;
template <class V> constexpr bool isOptional<std::optional<V>> = true;
template <class V> constexpr bool isList = false;
template <class V> constexpr bool isList<std::vector<V>> = true;
template <class V> constexpr bool isMap = false;
template <class V> constexpr bool isMap<Map<V>> = true;
template <class V> constexpr bool isRef = false;
template <class V> constexpr bool isRef<Ref<V>> = true;
} // namespace detail

template <class V> Value toValue(const V& plain) {
    // Optionals come first so that an empty one gives an empty Value. Types that Value can be
    // built from pass next, before the list and map cases would convert them element by element.
    if constexpr (detail::isOptional<V>) return plain ? toValue(*plain) : Value();
    else if constexpr (std::is_constructible_v<Value, const V&>) return plain;
    else if constexpr (std::is_enum_v<V>) return static_cast<double>(plain);
    else if constexpr (std::is_same_v<V, Point>) return ValueMap{{"x", plain.x}, {"y", plain.y}};
    else if constexpr (detail::isList<V>) {
        Value::List list;
        list.reserve(plain.size());
        for (const auto& item : plain) list.push_back(toValue(item));
        return list;
    } else if constexpr (detail::isMap<V>) {
        ValueMap map;
        for (const auto& [key, value] : plain) map[key] = toValue(value);
        return map;
    } else return make<Boxed<V>>(plain);
}

// Converts a Value to V; what can't be converted gives V's empty value. Null objects are dropped from lists and maps.
template <class V> auto fromValue(const Value& value) {
    // Only the chosen branch is compiled for a type, and the first match wins: Value::List and
    // ValueMap are taken whole before the general list and map cases.
    if constexpr (std::is_same_v<V, Value>) return value;
    else if constexpr (std::is_same_v<V, bool>) return value.flag();
    else if constexpr (std::is_floating_point_v<V>) return static_cast<V>(value.number());
    else if constexpr (std::is_integral_v<V>) return static_cast<V>(toWhole(value.number()));
    else if constexpr (std::is_enum_v<V>) return static_cast<V>(toInt(value.number()));
    else if constexpr (std::is_same_v<V, std::string> || std::is_same_v<V, std::string_view>) return value.text();
    else if constexpr (std::is_same_v<V, Value::List>) return value.list();
    else if constexpr (std::is_same_v<V, ValueMap>) return value.map();
    else if constexpr (std::is_same_v<V, Value::Bytes>) return value.bytes();
    else if constexpr (std::is_same_v<V, Xml>) return value.element();
    else if constexpr (std::is_pointer_v<V>) return value.as<std::remove_pointer_t<V>>();
    else if constexpr (detail::isRef<V>) return V(value.as<std::remove_reference_t<decltype(*V())>>());
    else if constexpr (detail::isOptional<V>) {
        return value.none() ? V() : V(fromValue<typename V::value_type>(value));
    } else if constexpr (detail::isList<V>) {
        V list;
        for (const Value& item : value.list()) {
            auto plain = fromValue<typename V::value_type>(item);
            // Only Ref elements are tested; a vector of raw pointers keeps its nulls. Dropping
            // entries shifts positions: object, null, object gives a list of two.
            if constexpr (detail::isRef<decltype(plain)>)
                if (!plain) continue;
            list.push_back(std::move(plain));
        }
        return list;
    } else if constexpr (detail::isMap<V>) {
        V map;
        for (const auto& [key, item] : value.map()) {
            auto plain = fromValue<std::remove_cvref_t<decltype(map[key])>>(item);
            if constexpr (detail::isRef<decltype(plain)>)
                if (!plain) continue;
            map[key] = std::move(plain);
        }
        return map;
    } else {
        // A boxed struct is copied out, so later changes to the box don't reach the result. A
        // Point may also come as a map with x and y, the form toValue gives it.
        const auto* boxed = value.as<Boxed<V>>();
        if constexpr (std::is_same_v<V, Point>)
            if (!boxed) return Point{value["x"].number(), value["y"].number()};
        return boxed ? V(*boxed) : V();
    }
}

} // namespace platform
