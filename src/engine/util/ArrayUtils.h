#pragma once
// Helpers for lists. They modify the list in place unless stated otherwise. Comparisons are loose (the string "1"
// equals the number 1) unless stated otherwise.

#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"
#include "platform/base/random.h"
#include "platform/data/convert.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace engine::ArrayUtils {

template <class A, class B> bool equal(const A& a, const B& b) {
    constexpr bool anyKind = std::is_same_v<A, Value> || std::is_same_v<B, Value>;
    if constexpr (!anyKind && std::equality_comparable_with<A, B>) return a == b;
    else return Value(a).equals(Value(b));
}
template <class T> std::string textOf(const T& item) { return toValue(item).text(); }
bool isSet(const Value&); // Truthiness: present, and not false, 0, NaN or "".

// --- Randomness
inline int randomIndex(size_t size) { return toInt(randomUnit() * static_cast<double>(size)); }

template <class T> T getRandomElement(const std::vector<T>& list) {
    return list.empty() ? T() : list[static_cast<size_t>(randomIndex(list.size()))];
}

// Shuffles the list so that its last element never ends up first.
template <class T> void shuffleArray(std::vector<T>& list) {
    if (list.empty()) return;
    const T last = list.back();
    for (T& item : list) std::swap(item, list[static_cast<size_t>(randomIndex(list.size()))]);
    const double others = static_cast<double>(list.size()) - 1;
    if (equal(list.front(), last)) std::swap(list.front(), list[static_cast<size_t>(std::ceil(randomUnit() * others))]);
}

// --- Searching
template <class T, class V> int getIndex(const V& value, const std::vector<T>& list) {
    for (size_t i = 0; i < list.size(); ++i)
        if (equal(list[i], value)) return static_cast<int>(i);
    return -1;
}
template <class T, class V> bool searchArray(const V& value, const std::vector<T>& list) {
    return getIndex(value, list) >= 0;
}
// Counts the elements that are strictly equal to the value.
template <class T> int numOccurences(const std::type_identity_t<T>& value, const std::vector<T>& list) {
    return static_cast<int>(std::count(list.begin(), list.end(), value));
}
template <class T> int arrayPopulation(const std::vector<T>& list) {
    return static_cast<int>(
        std::count_if(list.begin(), list.end(), [](const T& item) { return isSet(toValue(item)); }));
}
template <class T> int firstEmptyIndex(const std::vector<T>& list) {
    for (size_t i = 0; i < list.size(); ++i)
        if (!isSet(toValue(list[i]))) return static_cast<int>(i);
    return -1;
}
// Returns the elements whose text contains the given text.
template <class T> std::vector<T> getMatchingElements(std::string_view text, const std::vector<T>& list) {
    std::vector<T> matching;
    for (const T& item : list)
        if (textOf(item).find(text) != std::string::npos) matching.push_back(item);
    return matching;
}
// Returns the first such element.
template <class T> T getMatchingElement(std::string_view text, const std::vector<T>& list) {
    for (const T& item : list)
        if (textOf(item).find(text) != std::string::npos) return item;
    return T();
}
// Returns the elements of the second list that equal an element of the first.
template <class T>
std::vector<T> findElements(const std::vector<T>& first, const std::vector<T>& second, bool withRepeats) {
    std::vector<T> found;
    for (const T& wanted : first)
        for (const T& item : second)
            if (equal(wanted, item) && (withRepeats || !searchArray(item, found))) found.push_back(item);
    return found;
}

// --- Modifying
template <class T> bool addOnce(std::vector<T>& list, const std::type_identity_t<T>& item) {
    if (std::ranges::find(list, item) != list.end()) return false;
    list.push_back(item);
    return true;
}
template <class T> void addPrefix(std::vector<T>& list, std::string_view prefix) {
    for (T& item : list) item = std::string(prefix) + textOf(item);
}
template <class T> std::vector<T>& merge(std::vector<T>& target, const std::vector<T>& source) {
    const size_t count = source.size(); // The source may alias the target.
    for (size_t i = 0; i < count; ++i) target.push_back(T(source[i]));
    return target;
}
template <class T, class V> void removeElement(const V& value, std::vector<T>& list) {
    std::erase_if(list, [&](const T& item) { return equal(item, value); });
}
template <class T, class V> void removeElements(const std::vector<V>& values, std::vector<T>& list) {
    for (const V& value : values) removeElement(value, list);
}
inline void removePoint(Point point, std::vector<Point>& list) { std::erase(list, point); }
template <class T>
void fillArray(std::vector<T>& list, const std::type_identity_t<T>& value, std::optional<int> count = {}) {
    list.assign(count ? static_cast<size_t>(std::max(*count, 0)) : list.size(), T(value));
}

// Sorts the given list by text and returns a copy without duplicates.
template <class T> std::vector<T> removeDupes(std::vector<T>& list) {
    std::stable_sort(list.begin(), list.end(), [](const T& a, const T& b) { return textOf(a) < textOf(b); });
    std::vector<T> once;
    for (auto item = list.begin(); item != list.end(); ++item)
        if (std::none_of(item + 1, list.end(), [&](const T& later) { return equal(*item, later); }))
            once.push_back(*item);
    return once;
}

// --- Grids, stored as lists of rows
template <class T> using Grid = std::vector<std::vector<T>>;

template <class T> Grid<T> rotate2DArray(const Grid<T>& grid) { // Rotates by 90 degrees clockwise.
    Grid<T> turned(grid.empty() ? 0 : grid[0].size());
    for (size_t column = 0; column < turned.size(); ++column)
        for (auto row = grid.rbegin(); row != grid.rend(); ++row) turned[column].push_back(row->at(column));
    return turned;
}
void traceRows(const std::vector<std::string>& rows);
template <class T> void trace2DArray(const Grid<T>& grid) {
    std::vector<std::string> rows;
    for (const auto& row : grid) rows.push_back(textOf(row));
    traceRows(rows);
}

// --- Form fields: "name[0]", "name[key]"
void convertArrayToURLEncoding(const Value::List&, std::string_view name, ValueMap& target);
void convertAssociativeArrayToURLEncoding(const ValueMap&, std::string_view name, ValueMap& target);

void traceObject(const Value&, std::string_view prefix = "");

} // namespace engine::ArrayUtils
