/*
 * Builds objects from XML by registered class names. create makes an element's object from its
 * constructor arguments and then applies its properties; values with a class of their own go
 * through create again, so objects can nest. An element marked constructed makes nothing: it
 * stands for an object already held in a field of its parent. Unknown classes, fields and
 * operations throw an Error, which tryCreate and createAll turn into a warning and a left-out
 * element.
 */
#include "engine/creators/ObjectCreator.h"

#include "engine/util/DataUtils.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"
#include "platform/display/displayRegistry.h"

#include <fmt/core.h>

namespace engine::ObjectCreator {

namespace {
constexpr size_t maxArguments = 10;

bool marked(const Xml& element, std::string_view mark) { return element.attribute(mark) == "true"; }

// Data may name only registered fields and operations.
template <class T> const T& described(const T* found, const Object* object, std::string_view name) {
    if (found) return *found;
    throw Error(shortName(object->exactClass()) + " has no " + std::string(name));
}
const Field& fieldOf(const Object* object, std::string_view name) {
    return described(fieldNamed(object->exactClass(), name), object, name);
}
const Operation& operationOf(const Object* object, std::string_view name) {
    return described(operationNamed(object->exactClass(), name), object, name);
}

const Class& classFor(const std::string& name, Kind wanted) {
    // Comes before the lookup so that the names of display classes can be found.
    registerDisplayClasses();
    if (const Class* found = classNamed(name)) {
        const Kind kind = found->data->kind;
        // Nested values are requested as Record, so this also lets a display object be nested; a
        // component there is refused.
        if (kind == wanted || (wanted == Kind::Record && kind == Kind::Display)) return *found;
    }
    throw Error(name + " is not a valid class name, or it hasn't been added to the manifest!");
}

Value::List arguments(const Xml& element, Object* parent);

// An element with a class becomes an object, one marked function a list of arguments, and the rest
// a value cast from its text.
Value valueOf(const Xml& element, Object* parent) {
    if (element.find("class")) return create(element, Kind::Record, parent);
    if (marked(element, "function")) return arguments(element, parent);
    return DataUtils::castToType(Value(element).text());
}

Value::List arguments(const Xml& element, Object* parent) {
    Value::List values;
    for (const Xml& child : element.child("constructor").children()) values.push_back(valueOf(child, parent));
    return values;
}
} // namespace

Ref<Object> create(const Xml& element, Kind kind, Object* parent) {
    Ref<Object> object = parseConstructorXML(element, kind, parent);
    // The object is null when a constructed element has no parent or the parent's field holds
    // none.
    if (object) parsePropertiesXML(element, object);
    return object;
}

Ref<Object> tryCreate(const Xml& element, Kind kind) {
    try {
        return create(element, kind);
    } catch (const Error& error) {
        warning("<{}> is left out: {}", element.name(), error.what());
        return nullptr;
    }
}

std::vector<Ref<Object>> createAll(const Xml& element, Kind kind) {
    std::vector<Ref<Object>> all;
    // Left-out children leave no gap, so positions may differ from the document.
    for (const Xml& child : element.children())
        if (Ref<Object> object = tryCreate(child, kind)) all.push_back(object);
    return all;
}

Ref<Object> parseConstructorXML(const Xml& element, Kind kind, Object* parent) {
    // Checked before the class, so an element that has both reuses the parent's field named like
    // the element.
    if (marked(element, "constructed"))
        return parent ? fieldOf(parent, element.name()).value(parent).object() : nullptr;
    return construct(classFor(element.attribute("class"), kind), arguments(element, parent));
}

Ref<Object> construct(const Class& c, const Value::List& arguments) {
    if (arguments.size() > maxArguments)
        throw Error("ObjectCreator.construct() :: Properties cannot exceed a limit of 10.");
    Ref<Object> object = platform::create(c, arguments);
    if (!object) throw Error(fmt::format("{} can't be made with {} arguments", shortName(c), arguments.size()));
    return object;
}

void parsePropertiesXML(const Xml& element, Object* object) {
    struct Step {
        Xml property;
        Value value;
    };
    // All values are built first, so that nested objects are complete before they are assigned.
    std::vector<Step> steps;
    for (const Xml& property : element.child("properties").children()) {
        // A constructed property with a class gets its nested properties applied at once, before
        // the assignments below, and adds no step. Without a class it is skipped.
        if (marked(property, "function")) steps.push_back({property, arguments(property, nullptr)});
        else if (!marked(property, "constructed")) steps.push_back({property, valueOf(property, object)});
        else if (property.find("class")) create(property, Kind::Record, object);
    }
    // Steps run in document order, so an operation sees the properties written before it.
    for (const auto& [property, value] : steps) {
        if (marked(property, "function")) operationOf(object, property.name())(object, value.list());
        else fieldOf(object, property.name()).setValue(object, value);
    }
}

} // namespace engine::ObjectCreator
