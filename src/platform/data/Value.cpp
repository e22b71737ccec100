/*
 * Converts a dynamically typed value between its kinds and compares values, strictly or with
 * conversion. The const accessors leave data_ unchanged and fall back to a neutral result if the
 * kind doesn't fit, whereas the mutable list() and map() replace the content. kind() is the
 * variant's index, so the order of the Kind enum must match the order of the variant's types.
 */
#include "platform/data/Value.h"

#include "platform/data/classes.h"
#include "platform/data/numbers.h"

namespace platform {

namespace {
template <class T> const T empty{};

std::string joined(const Value::List& list) {
    std::string text;
    for (size_t i = 0; i < list.size(); ++i) {
        if (i) text += ',';
        text += list[i].text();
    }
    return text;
}
} // namespace

Value::Value(Xml element) {
    if (element) data_ = std::move(element);
}

Value::Value(Ref<Object> object) {
    if (object) data_ = std::move(object);
}

bool Value::flag() const {
    switch (kind()) {
    case Kind::Flag: return std::get<bool>(data_);
    // False for zero and also for NaN, which fails both comparisons.
    case Kind::Number: return number() < 0 || number() > 0;
    default: return text() == "true";
    }
}

double Value::number() const {
    switch (kind()) {
    case Kind::Flag: return std::get<bool>(data_) ? 1 : 0;
    case Kind::Number: return std::get<double>(data_);
    case Kind::Text: return toNumber(std::get<std::string>(data_));
    case Kind::Element: return toNumber(text());
    default: return notGiven;
    }
}

std::string Value::text() const {
    switch (kind()) {
    case Kind::None: return "";
    case Kind::Flag: return std::get<bool>(data_) ? "true" : "false";
    case Kind::Number: return toText(std::get<double>(data_));
    case Kind::Text: return std::get<std::string>(data_);
    case Kind::List: return joined(list());
    case Kind::Map: return "[object Map]";
    case Kind::Bytes: return "[object Bytes]";
    // count() sees only child elements, so an element with nothing but text gives that text
    // without its tags.
    case Kind::Element: return element().count() ? element().markup() : element().text();
    case Kind::Object: return "[object " + shortName(object()->exactClass()) + "]";
    }
    return "";
}

const Value::List& Value::list() const {
    const auto* list = std::get_if<Box<List>>(&data_);
    return list ? **list : empty<List>;
}

const ValueMap& Value::map() const {
    const auto* map = std::get_if<Box<ValueMap>>(&data_);
    return map ? **map : empty<ValueMap>;
}

const Value::Bytes& Value::bytes() const {
    const auto* bytes = std::get_if<Box<Bytes>>(&data_);
    return bytes ? **bytes : empty<Bytes>;
}

Xml Value::element() const {
    const auto* element = std::get_if<Xml>(&data_);
    return element ? *element : Xml();
}

Object* Value::object() const {
    const auto* object = std::get_if<Ref<Object>>(&data_);
    return object ? object->get() : nullptr;
}

Value::List& Value::list() {
    // A value of another kind is discarded, not converted: the text "a" becomes an empty list.
    if (kind() != Kind::List) data_ = Box<List>({});
    return *std::get<Box<List>>(data_);
}

ValueMap& Value::map() {
    if (kind() != Kind::Map) data_ = Box<ValueMap>({});
    return *std::get<Box<ValueMap>>(data_);
}

// Different kinds compare as numbers if either side is a flag or a number, otherwise as texts.
// True equals 1, and a list of "a" and "b" equals the text "a,b". None and objects equal no other
// kind.
bool Value::equals(const Value& other) const {
    if (kind() == other.kind()) return *this == other;
    if (none() || other.none() || object() || other.object()) return false;
    const auto countable = [](const Value& v) { return v.kind() == Kind::Flag || v.kind() == Kind::Number; };
    return countable(*this) || countable(other) ? number() == other.number() : text() == other.text();
}

// Lists and maps compare their items by this same operator, so a NaN anywhere inside makes a value
// unequal even to itself. Objects are equal only if they are the same instance.
bool operator==(const Value& a, const Value& b) {
    if (a.kind() != b.kind()) return false;
    switch (a.kind()) {
    case Value::Kind::None: return true;
    case Value::Kind::List: return a.list() == b.list();
    case Value::Kind::Map: return a.map() == b.map();
    case Value::Kind::Bytes: return a.bytes() == b.bytes();
    case Value::Kind::Flag: return std::get<bool>(a.data_) == std::get<bool>(b.data_);
    case Value::Kind::Number: return std::get<double>(a.data_) == std::get<double>(b.data_);
    case Value::Kind::Text: return std::get<std::string>(a.data_) == std::get<std::string>(b.data_);
    case Value::Kind::Element: return std::get<Xml>(a.data_) == std::get<Xml>(b.data_);
    case Value::Kind::Object: return a.object() == b.object();
    }
    return false;
}

} // namespace platform
