#pragma once
// Tolerant readers for values in data files. Each accepts a string, an attribute or an element, and all agree on what
// counts as missing:
//
//     rate = DataUtils::useNumber(layer.find("rate"), 1);

#include "engine/engineNamespace.h"
#include "engine/util/StringUtil.h"
#include "platform/base/geometry.h"
#include "platform/data/Value.h"
#include "platform/data/classes.h"

#include <cmath>

namespace engine::DataUtils {

using StringUtil::removeWhiteSpace;

// Whether a value is missing: none, blank, an empty list, or the strings "undefined" and "NaN". Numbers (even NaN) and
// booleans are never missing.
bool isNull(const Value&);

// Returns the untrimmed text, or "" if it is missing.
std::string getString(const Value& text);
double getNumber(const Value& text); // Returns NaN if missing or not numeric.
uint32_t getUint(const Value& text);
bool getBoolean(const Value& text); // Only "true" is true.
// Splits at commas: "a, b" gives "a" and "b".
std::vector<std::string> getArray(const Value& text);
// Reads x and y from child elements, map members or fields.
Point getPoint(const Value&);
// Returns null if the name is missing, and throws if it is unknown.
Class* getClass(const Value& name, Kind);
Value getProp(const Value& object, std::string_view name);

// Like the readers above, with a fallback for missing values.
std::string useString(const Value& text, std::string_view fallback);
double useNumber(const Value& text, double fallback);
bool useBoolean(const Value& text, bool fallback);
std::vector<std::string> useArray(const Value& text, std::vector<std::string> fallback);

// Whether the value is a string other than "", "null" and "undefined".
bool validString(const Value&);
bool isValidStringOrNumber(const Value&);
// Converts to a boolean or a number where the text parses as one.
Value castToType(std::string_view text);
// Replaces the two characters "\n" with a line feed.
std::string fixXMLNewLines(std::string_view text);

// Merges the children of `extra` into `base`. Two children match if their attribute values are equal, in any order; the
// mode says what happens to a match. With Merge::None all children are appended.
enum class Merge : uint8_t { None, Ignore, Combine };
Xml mergeXML(Xml base, const Xml& extra, Merge mode = Merge::None);
// Like mergeXML, but children match by the value of one attribute.
Xml mergeXMLAttributes(Xml base, const Xml& extra, std::string_view key = "", Merge mode = Merge::None);

std::string toJSONString(const Value&);
std::string toPrunedJSONString(const Value&); // Omits members that are none or NaN.

template <class... V> bool anyOfTheseArgsIsANumber(const V&... values) {
    return (!std::isnan(Value(values).number()) || ...);
}
template <class... V> bool allOfTheseArgsAreNumbers(const V&... values) {
    return (!std::isnan(Value(values).number()) && ...);
}
// Returns an object's members or reflected fields by name.
ValueMap arrayFromObject(const Value& object);

} // namespace engine::DataUtils
