#pragma once
// What a data file may leave out, and how its texts are read. Every reader takes a text, an attribute or an
// element, and all of them agree on what is missing:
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

// None, blank, a list of nothing, or the texts "undefined" and "NaN". A number or a flag is always there, also the
// number NaN.
bool isNull(const Value&);

std::string getString(const Value& text); // as it stands; "" when missing
double getNumber(const Value& text);      // NaN when missing or no number
uint32_t getUint(const Value& text);
bool getBoolean(const Value& text);                   // only "true" is
std::vector<std::string> getArray(const Value& text); // "a, b" gives "a" and "b"
Point getPoint(const Value&);                         // with x and y: children, members or fields
Class* getClass(const Value& name, Kind);             // none when missing; an unknown one raises an error
Value getProp(const Value& object, std::string_view name);

// The same, with what holds when the text is missing.
std::string useString(const Value& text, std::string_view otherwise);
double useNumber(const Value& text, double otherwise);
bool useBoolean(const Value& text, bool otherwise);
std::vector<std::string> useArray(const Value& text, std::vector<std::string> otherwise);

bool validString(const Value&); // a text, and neither "", "null" nor "undefined"
bool isValidStringOrNumber(const Value&);
Value castToType(std::string_view text);      // a flag or a number where it reads as one
std::string fixXMLNewLines(std::string_view); // "\n" written as two characters becomes a line feed

// Merges the children of a file of like shape into `base`. Children pair when their attributes have the same
// values, whatever their order; then the mode decides. Without one, all are appended.
enum class Merge : uint8_t { None, Ignore, Combine };
Xml mergeXML(Xml base, const Xml& extra, Merge = Merge::None);
// They pair by the value of one attribute.
Xml mergeXMLAttributes(Xml base, const Xml& extra, std::string_view key = "", Merge = Merge::None);

std::string toJSONString(const Value&);
std::string toPrunedJSONString(const Value&); // without members that are none or NaN

template <class... V> bool anyOfTheseArgsIsANumber(const V&... values) {
    return (!std::isnan(Value(values).number()) || ...);
}
template <class... V> bool allOfTheseArgsAreNumbers(const V&... values) {
    return (!std::isnan(Value(values).number()) && ...);
}
ValueMap arrayFromObject(const Value& object); // its members or described fields by name

} // namespace engine::DataUtils
