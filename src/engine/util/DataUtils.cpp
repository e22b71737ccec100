/*
 * Reads loosely typed values, such as text and XML, as concrete types, and merges XML trees. Most
 * readers ask isNull first: the get functions then return an empty or default result, and the use
 * functions return the caller's fallback. getProp hides whether a value is an XML element, a
 * reflected object or something indexed by name, and arrayFromObject does the same for listing
 * members. Both XML merges run through one template and differ only in how they pair up children.
 */
#include "engine/util/DataUtils.h"

#include "platform/base/Error.h"
#include "platform/data/ascii.h"
#include "platform/data/json.h"

#include <algorithm>

namespace engine::DataUtils {

namespace {
using Strings = std::vector<std::string>;

// Names are dropped and the values sorted, so neither attribute names nor their order matter in a
// comparison. Two elements without attributes compare as equal.
Strings attributeValues(const Xml& element) {
    Strings values;
    for (auto& [name, value] : element.attributes()) values.push_back(std::move(value));
    std::sort(values.begin(), values.end());
    return values;
}

// `matches` tells whether a child of `base` and a child of `extra` belong together.
template <class F> Xml merge(Xml base, const Xml& extra, Merge mode, F matches) {
    // With nothing to merge into, the extra tree itself is the result, whatever the mode.
    if (!base) return extra;
    std::vector<Xml> candidates; // Children appended below are not candidates.
    for (const Xml& child : base.children()) candidates.push_back(child);
    for (const Xml& child : extra.children()) {
        // In mode None no partner is sought, so every extra child is appended. Otherwise the first
        // match is taken, and several extra children may share it.
        const auto partner = mode == Merge::None
                                 ? candidates.end()
                                 : std::find_if(candidates.begin(), candidates.end(),
                                                [&](const Xml& candidate) { return matches(candidate, child); });
        // Combine adds only the children of the matched element; its own attributes are not
        // merged. In any other mode, an extra child that has a partner is dropped.
        if (partner == candidates.end()) base.append(child);
        else if (mode == Merge::Combine)
            for (const Xml& part : child.children()) partner->append(part);
    }
    return base;
}
} // namespace

// Blank text counts as null, and so do the exact words "undefined" and "NaN", but "null" does not.
// Numbers and flags are not null, not even a numeric NaN.
bool isNull(const Value& value) {
    switch (value.kind()) {
    case Value::Kind::None: return true;
    case Value::Kind::Bytes: return value.bytes().empty();
    case Value::Kind::Text:
    case Value::Kind::List:
    case Value::Kind::Element: {
        const std::string text = value.text();
        return trimmed(text).empty() || text == "undefined" || text == "NaN";
    }
    default: return false;
    }
}

std::string getString(const Value& text) { return isNull(text) ? "" : text.text(); }
double getNumber(const Value& text) { return isNull(text) ? notGiven : text.number(); }
uint32_t getUint(const Value& text) { return toUint(getNumber(text)); }
// Only the exact text "true" counts, so "TRUE" and "1" give false.
bool getBoolean(const Value& text) { return text.text() == "true"; }

Strings getArray(const Value& text) {
    if (isNull(text)) return {};
    const std::string list = removeWhiteSpace(text.text());
    const auto items = StringUtil::split(list, ',');
    return {items.begin(), items.end()};
}

Point getPoint(const Value& value) {
    // Each coordinate defaults to 0 on its own, so a value with just x = 5 gives the point (5, 0).
    const Value x = getProp(value, "x"), y = getProp(value, "y");
    return {isNull(x) ? 0 : x.number(), isNull(y) ? 0 : y.number()};
}

Class* getClass(const Value& name, Kind kind) {
    // A missing name is allowed and gives null, whereas a name that matches no class of that kind
    // throws.
    if (isNull(name)) return nullptr;
    Class* found = classNamed(name.text(), kind);
    if (!found) throw Error("No such class: " + name.text());
    return found;
}

Value getProp(const Value& object, std::string_view name) {
    // The order matters: XML elements and reflected objects are handled first, and whatever
    // remains is indexed by name.
    if (const Xml element = object.element()) return element.child(name);
    if (const Object* record = object.object()) {
        const Field* field = fieldNamed(record->exactClass(), name);
        return field ? field->value(record) : Value();
    }
    return object[name];
}

std::string useString(const Value& text, std::string_view fallback) {
    return isNull(text) ? std::string(fallback) : text.text();
}
double useNumber(const Value& text, double fallback) {
    const double number = getNumber(text);
    // Any NaN leads to the fallback, while a given 0 is kept.
    return std::isnan(number) ? fallback : number;
}
// The fallback applies to null values only: "yes" gives false even when the fallback is true.
bool useBoolean(const Value& text, bool fallback) { return isNull(text) ? fallback : getBoolean(text); }
Strings useArray(const Value& text, Strings fallback) { return isNull(text) ? std::move(fallback) : getArray(text); }

// Stricter than isNull about kind and about the word "null", but text made of spaces passes.
bool validString(const Value& value) {
    if (value.kind() != Value::Kind::Text) return false;
    const std::string text = value.text();
    return !text.empty() && text != "null" && text != "undefined";
}

bool isValidStringOrNumber(const Value& value) {
    return validString(value) || (value.kind() == Value::Kind::Number && !std::isnan(value.number()));
}

Value castToType(std::string_view text) {
    // So "true" becomes a flag and "12" the number 12, while "12 apples" stays text if it does not
    // parse as a number.
    if (text == "true") return true;
    if (text == "false") return false;
    const double number = toNumber(text);
    return std::isnan(number) ? Value(text) : Value(number);
}

std::string fixXMLNewLines(std::string_view text) {
    std::string fixed(text);
    // Looks for a backslash followed by the letter n. Each pair shrinks to one character, so
    // advancing by one continues right after the new line break.
    for (size_t at = 0; (at = fixed.find("\\n", at)) != fixed.npos; ++at) fixed.replace(at, 2, "\n");
    return fixed;
}

Xml mergeXML(Xml base, const Xml& extra, Merge mode) {
    return merge(std::move(base), extra, mode,
                 [](const Xml& a, const Xml& b) { return attributeValues(a) == attributeValues(b); });
}

Xml mergeXMLAttributes(Xml base, const Xml& extra, std::string_view key, Merge mode) {
    return merge(std::move(base), extra, mode, [key](const Xml& a, const Xml& b) {
        // An extra child without the key attribute must not match; otherwise it would pair up with
        // any candidate that lacks it too.
        const auto value = b.find(key);
        return value && a.find(key) == value;
    });
}

std::string toJSONString(const Value& value) { return toJson(value); }

std::string toPrunedJSONString(const Value& value) {
    // Leaves out none values and NaN; zero, false and empty text are kept.
    const auto given = [](std::string_view, const Value& v) {
        return !v.none() && !(v.kind() == Value::Kind::Number && std::isnan(v.number()));
    };
    return toJson(value, {.keeps = given});
}

ValueMap arrayFromObject(const Value& object) {
    if (object.kind() == Value::Kind::Map) return object.map();
    ValueMap members;
    // List items are named by position, "0", "1" and so on, so the result has the same form as for
    // a map or an object.
    for (size_t i = 0; i < object.list().size(); ++i) members[std::to_string(i)] = object.list()[i];
    if (const Object* record = object.object())
        for (const Field* field : fieldsOf(record->exactClass())) members[field->name] = field->value(record);
    return members;
}

} // namespace engine::DataUtils
