/*
 * Keeps the registry behind reflection: one table by name, one by stored tag and one by C++ type.
 * Describing a class through ClassOfBase fills them; lookups, creation and field access rely on
 * them afterwards. Inheritance is not recorded at registration but followed at run time through
 * the type information of the Itanium C++ ABI, one base per class. The tables have no lock, so
 * registration must not run alongside lookups in another thread.
 */
#include "platform/data/classes.h"

#include "platform/base/Error.h"
#include "platform/base/trace.h"

#include <algorithm>
#include <cxxabi.h>
#include <typeindex>
#include <unordered_map>

namespace platform {

namespace {
using Classes = std::unordered_map<std::string_view, Class*>;

// The tables are created on first use and never destroyed, so they work in static constructors and
// destructors of other files. Their keys are views, so the characters of a name or tag must
// outlive the table.
Classes& classesByName() {
    static auto* classes = new Classes;
    return *classes;
}
Classes& classesByTag() {
    static auto* classes = new Classes;
    return *classes;
}

std::unordered_map<std::type_index, const ClassData*>& dataByType() {
    static auto* data = new std::unordered_map<std::type_index, const ClassData*>;
    return *data;
}

// Returns the base class through which the type derives from Object.
const std::type_info* firstBase(const std::type_info& type) {
    // The ABI has one type-info class for a single public, non-virtual base at offset zero and
    // another for other inheritance. A type without bases matches neither and ends the walk with
    // null.
    if (auto* one = dynamic_cast<const abi::__si_class_type_info*>(&type)) return one->__base_type;
    auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type);
    return several ? several->__base_info[0].__base_type : nullptr;
}

// Returns the descriptions of the class and its bases, most derived first.
std::vector<const ClassData*> descriptions(const Class& c) {
    std::vector<const ClassData*> all;
    // A base that was never described is skipped, but the walk goes on to the bases above it.
    for (const std::type_info* type = c.type; type; type = firstBase(*type))
        if (const auto found = dataByType().find(*type); found != dataByType().end()) all.push_back(found->second);
    return all;
}

// Since the most derived class comes first, its entry hides one of the same name in a base. The
// result points into the class's vector, so adding another entry to that class may invalidate it.
template <class T> const T* named(std::string_view name, const Class& c, std::vector<T> ClassData::*list) {
    for (const ClassData* data : descriptions(c))
        for (const T& entry : data->*list)
            if (entry.name == name) return &entry;
    return nullptr;
}
} // namespace

double Field::number(const Object* object) const {
    switch (type) {
    case Flag: return in<bool>(object);
    case Number: return in<double>(object);
    case Whole: return in<int>(object);
    case Text: return toNumber(in<std::string>(object));
    case WatchedNumber: return in<Watched>(object).value;
    case Accessor: return read(*this, object);
    case Any: return readAny(*this, object).number();
    }
    return notGiven;
}

void Field::setNumber(Object* object, double number) const {
    switch (type) {
    // NaN fails both comparisons, so it clears the flag as 0 does.
    case Flag: in<bool>(object) = number < 0 || number > 0; break;
    case Number: in<double>(object) = number; break;
    case Whole: in<int>(object) = toInt(number); break;
    case Text: in<std::string>(object) = toText(number); break;
    case WatchedNumber: in<Watched>(object) = number; break;
    case Accessor: write(*this, object, number); break;
    case Any: writeAny(*this, object, number); break;
    }
}

Value Field::value(const Object* object) const {
    switch (type) {
    case Flag: return in<bool>(object);
    case Text: return in<std::string>(object);
    case Any: return readAny(*this, object);
    default: return number(object);
    }
}

void Field::setValue(Object* object, const Value& value) const {
    switch (type) {
    case Flag: in<bool>(object) = value.flag(); break;
    case Text: in<std::string>(object) = value.text(); break;
    case Any: writeAny(*this, object, value); break;
    default: setNumber(object, value.number());
    }
}

Value Operation::operator()(Object* object, Value::List arguments) const {
    if (arguments.size() < minArguments || arguments.size() > maxArguments)
        throw Error(
            fmt::format("{} takes {} to {} arguments, not {}", name, minArguments, maxArguments, arguments.size()));
    // The number of arguments beyond the minimum is also the index of the first default still
    // needed. With a minimum of 1, two defaults and 2 arguments given, i starts at 1 and
    // defaults[1] alone is added.
    for (size_t i = arguments.size() - minArguments; i < defaults.size(); ++i) arguments.push_back(defaults[i]);
    return call(object, arguments);
}

// Setting c.data also makes registerClass skip the class from now on. The data is stored by type
// as well, because descriptions() walks from type to type.
ClassOfBase::ClassOfBase(Class& c) : class_(c), data_(*(c.data = new ClassData)) { dataByType()[*c.type] = c.data; }

void ClassOfBase::name(std::string_view name) {
    data_.name = name;
    if (!classesByName().emplace(name, &class_).second) trace("Two classes are named {}", name);
}

void ClassOfBase::tag(std::string_view tag) {
    data_.tag = tag;
    classesByTag()[tag] = &class_;
}

// The reference lasts only until the next field is added, so callers fill in the accessors at
// once.
Field& ClassOfBase::add(std::string_view name, Field::Type type, size_t offset) {
    return data_.fields.emplace_back(Field{name, type, static_cast<uint32_t>(offset)});
}

Class* classNamed(std::string_view name) {
    std::string dotted(name);
    if (const size_t at = dotted.find("::"); at != dotted.npos) dotted.replace(at, 2, ".");
    const auto found = classesByName().find(dotted);
    return found == classesByName().end() ? nullptr : found->second;
}

Class* classNamed(std::string_view name, Kind kind) {
    Class* found = classNamed(name);
    if (found && found->data->kind == kind) return found;
    trace("No such class of that kind: {}", name);
    return nullptr;
}

std::vector<Class*> classesOfKind(Kind kind) {
    std::vector<Class*> classes;
    for (const auto& [name, candidate] : classesByName())
        if (candidate->data->kind == kind) classes.push_back(candidate);
    std::ranges::sort(classes, {}, [](const Class* c) { return c->data->name; });
    return classes;
}

Class* classTagged(std::string_view tag) {
    const auto found = classesByTag().find(tag);
    if (found != classesByTag().end()) return found->second;
    trace("No stored record is known by the tag {}", tag);
    return nullptr;
}

Ref<Object> create(const Class& c, const Value::List& arguments) {
    if (!c.data) return nullptr;
    // A createWith function takes precedence even for an empty list; the plain create is used only
    // without arguments.
    if (c.data->createWith) return c.data->createWith(arguments);
    return c.data->create && arguments.empty() ? c.data->create() : nullptr;
}

Ref<Object> create(std::string_view name, Kind kind) { return create(name, kind, {}); }

Ref<Object> create(std::string_view name, Kind kind, const Value::List& arguments) {
    const Class* c = classNamed(name, kind);
    return c ? create(*c, arguments) : nullptr;
}

bool isA(const Class& c, const Class& base) {
    // A class counts as derived from itself. The test needs only type information, so it also
    // works for classes that were never described.
    const std::type_info* type = c.type;
    while (type && *type != *base.type) type = firstBase(*type);
    return type;
}

const Field* fieldNamed(const Class& c, std::string_view name) { return named(name, c, &ClassData::fields); }
const Operation* operationNamed(const Class& c, std::string_view name) {
    return named(name, c, &ClassData::operations);
}

std::vector<const Field*> fieldsOf(const Class& c) {
    std::vector<const Field*> all;
    const auto data = descriptions(c);
    // A field described again in a derived class appears twice, the base's entry first.
    for (auto at = data.rbegin(); at != data.rend(); ++at)
        for (const Field& field : (*at)->fields) all.push_back(&field);
    return all;
}

std::string qualifiedName(const Class& c) {
    if (!c.data || c.data->name.empty()) return readableName(*c.type);
    std::string name(c.data->name);
    const size_t point = name.rfind('.');
    // Only the last point becomes "::", which classNamed() turns back when it looks the name up.
    return point == name.npos ? name : name.replace(point, 1, "::");
}

std::string shortName(const Class& c) {
    const std::string name = qualifiedName(c);
    const size_t mark = name.rfind("::");
    return mark == name.npos ? name : name.substr(mark + 2);
}

std::string folderOf(const Class& c) {
    if (!c.data) return "";
    std::string folder(c.data->name.substr(0, std::min(c.data->name.rfind('.'), c.data->name.size())));
    std::replace(folder.begin(), folder.end(), '.', '/');
    return folder;
}

} // namespace platform
