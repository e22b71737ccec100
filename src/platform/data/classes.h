#pragma once
// Reflection: classes and fields by name. A class that data files, saved records or tweens refer to describes itself
// once, beside its definition:
//
//     void describe(ClassOf<Sleep>& c) {
//         c.named("game.components.entity.Sleep").kind(Kind::Component);
//         c.field("sleeping", &Sleep::sleeping).field("zone", &Sleep::zone);
//     }
//
// Its folder then registers it: `registerClasses<Sleep, Spatial>()`. A class inherits what its bases describe.

#include "platform/base/Object.h"
#include "platform/data/Kind.h"
#include "platform/data/Value.h"
#include "platform/data/Watched.h"
#include "platform/data/convert.h"

#include <cstring>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

namespace platform {

// A reflected field. After one lookup by name, access is nearly as fast as a member's.
class Field {
public:
    enum Type : uint8_t { Flag, Number, Whole, Text, WatchedNumber, Accessor, Any };
    std::string_view name;
    Type type;

    double number(const Object*) const;
    void setNumber(Object*, double) const; // Uses the setter if there is one.
    Value value(const Object*) const;
    void setValue(Object*, const Value&) const; // Converts the value; an object of the wrong class gives null.

    uint32_t offset = 0; // The byte offset of a data member.
    void *getter[2] = {}, *setter[2] = {};
    double (*read)(const Field&, const Object*) = nullptr;
    void (*write)(const Field&, Object*, double) = nullptr;
    Value (*readAny)(const Field&, const Object*) = nullptr;
    void (*writeAny)(const Field&, Object*, const Value&) = nullptr;

    template <class V> V& in(Object* object) const {
        return *reinterpret_cast<V*>(reinterpret_cast<char*>(object) + offset);
    }
    template <class V> const V& in(const Object* object) const { return in<V>(const_cast<Object*>(object)); }
};

// A reflected method that data may call, with its minimum and maximum number of arguments.
struct Operation {
    std::string_view name;
    size_t minArguments, maxArguments;
    Value (*call)(Object*, const Value::List& arguments);
    Value::List defaults = {}; // Default values of the trailing arguments.

    Value operator()(Object*, Value::List arguments) const; // Throws if the argument count is wrong.
};

namespace detail {
template <class B, class T>
concept BaseOf = std::is_base_of_v<B, T>;

template <auto method, class R, class C, class... P, size_t... I>
Value callWith(R (C::*)(P...), Object* object, const Value::List& arguments, std::index_sequence<I...>) {
    auto* self = static_cast<C*>(object);
    if constexpr (std::is_void_v<R>)
        return (self->*method)(fromValue<std::remove_cvref_t<P>>(arguments[I])...), Value();
    else return toValue((self->*method)(fromValue<std::remove_cvref_t<P>>(arguments[I])...));
}
template <auto method, class R, class C, class... P>
Operation operationOf(std::string_view name, R (C::*)(P...), Value::List defaults) {
    const auto call = [](Object* object, const Value::List& arguments) {
        return callWith<method>(method, object, arguments, std::index_sequence_for<P...>());
    };
    return {name, sizeof...(P) - defaults.size(), sizeof...(P), call, std::move(defaults)};
}

// Constructs a T from as many arguments as were given.
template <class T, size_t count, class... P> Ref<Object> makeWith(const Value::List& given) {
    if (given.size() < count) {
        if constexpr (count > 0) return makeWith<T, count - 1, P...>(given);
    } else if (given.size() == count) {
        return [&]<size_t... I>(std::index_sequence<I...>)->Ref<Object> {
            using All = std::tuple<P...>;
            if constexpr (std::is_constructible_v<T, std::tuple_element_t<I, All>...>)
                return make<T>(fromValue<std::tuple_element_t<I, All>>(given[I])...);
            return nullptr;
        }
        (std::make_index_sequence<count>());
    }
    return nullptr;
}
} // namespace detail

struct ClassData {
    std::string_view name; // "game.components.entity.Sleep"
    std::string_view tag;  // The type tag in saved records.
    Kind kind = Kind::None;
    Ref<Object> (*create)() = nullptr;
    Ref<Object> (*createWith)(const Value::List& arguments) = nullptr;
    std::vector<Field> fields;
    std::vector<Operation> operations;
};

class ClassOfBase { // The non-template part of ClassOf<T>.
public:
    explicit ClassOfBase(Class&);

protected:
    void name(std::string_view);
    void tag(std::string_view);
    Field& add(std::string_view name, Field::Type, size_t offset);
    Class& class_;
    ClassData& data_;
};

template <class T> class ClassOf : ClassOfBase {
public:
    ClassOf() : ClassOfBase(classOf<T>) {
        if constexpr (std::is_default_constructible_v<T>) data_.create = []() -> Ref<Object> { return make<T>(); };
    }
    ClassOf& named(std::string_view name) {
        this->name(name);
        return *this;
    }
    ClassOf& storedAs(std::string_view tag) { // Sets the type tag for saving (platform/data/records.h).
        this->tag(tag);
        return *this;
    }
    ClassOf& kind(Kind kind) {
        data_.kind = kind;
        return *this;
    }

    // Reflects a data member: a bool, number or string, a list or map of them, or any type that convert.h handles.
    template <class V, detail::BaseOf<T> B> ClassOf& field(std::string_view name, V B::*member) {
        constexpr Field::Type type = std::is_same_v<V, bool>          ? Field::Flag
                                     : std::is_same_v<V, double>      ? Field::Number
                                     : std::is_same_v<V, int>         ? Field::Whole
                                     : std::is_same_v<V, Watched>     ? Field::WatchedNumber
                                     : std::is_same_v<V, std::string> ? Field::Text
                                                                      : Field::Any;
        Field& field = add(name, type, offsetOf<V>(member));
        if constexpr (type == Field::Any) {
            field.readAny = [](const Field& f, const Object* o) { return toValue(f.in<V>(o)); };
            field.writeAny = [](const Field& f, Object* o, const Value& value) { f.in<V>(o) = fromValue<V>(value); };
        }
        return *this;
    }
    template <class G, detail::BaseOf<T> A, class S, detail::BaseOf<T> B>
    ClassOf& field(std::string_view name, G (A::*get)() const, void (B::*set)(S)) {
        constexpr bool number = std::is_same_v<G, double> && std::is_same_v<S, double>;
        Field& field = add(name, number ? Field::Accessor : Field::Any, 0);
        keep(get, field.getter);
        keep(set, field.setter);
        if constexpr (number) {
            field.read = [](const Field& f, const Object* o) {
                return (static_cast<const A*>(o)->*kept<decltype(get)>(f.getter))();
            };
            field.write = [](const Field& f, Object* o, double v) {
                (static_cast<B*>(o)->*kept<decltype(set)>(f.setter))(v);
            };
        } else {
            field.readAny = [](const Field& f, const Object* o) {
                return toValue((static_cast<const A*>(o)->*kept<decltype(get)>(f.getter))());
            };
            field.writeAny = [](const Field& f, Object* o, const Value& value) {
                (static_cast<B*>(o)->*kept<decltype(set)>(f.setter))(fromValue<std::remove_cvref_t<S>>(value));
            };
        }
        return *this;
    }

    // Reflects a computed property.
    ClassOf& field(std::string_view name, Value (*get)(const T&), void (*set)(T&, const Value&)) {
        Field& field = add(name, Field::Any, 0);
        keep(get, field.getter);
        keep(set, field.setter);
        field.readAny = [](const Field& f, const Object* o) {
            return kept<decltype(get)>(f.getter)(*static_cast<const T*>(o));
        };
        field.writeAny = [](const Field& f, Object* o, const Value& value) {
            kept<decltype(set)>(f.setter)(*static_cast<T*>(o), value);
        };
        return *this;
    }

    ClassOf& operation(Operation operation) {
        data_.operations.push_back(std::move(operation));
        return *this;
    }
    // Reflects a method. In `c.operation<&Lamp::shine>("shine", {0xFFFFFF, 1})` the values are defaults for the
    // trailing arguments.
    template <auto method> ClassOf& operation(std::string_view name, Value::List defaults = {}) {
        return operation(detail::operationOf<method>(name, method, std::move(defaults)));
    }
    // Declares the constructor's parameter types, of which data may give a prefix: `c.takes<double, double>()`.
    template <class... P> ClassOf& takes() {
        data_.createWith = &detail::makeWith<T, sizeof...(P), P...>;
        return *this;
    }
    ClassOf& madeWith(Ref<Object> (*create)(const Value::List&)) {
        data_.createWith = create;
        return *this;
    }

private:
    template <class V> static size_t offsetOf(V T::*member) {
        ptrdiff_t offset; // In the Itanium ABI a pointer to a data member is its offset.
        static_assert(sizeof member == sizeof offset);
        std::memcpy(&offset, &member, sizeof offset);
        return static_cast<size_t>(offset);
    }
    template <class M> static void keep(M method, void** in) {
        static_assert(sizeof method <= sizeof Field::getter);
        std::memcpy(in, &method, sizeof method);
    }
    template <class M> static M kept(void* const* in) {
        M method;
        std::memcpy(&method, in, sizeof method);
        return method;
    }
};

template <class T> void registerClass() {
    if (classOf<T>.data) return;
    ClassOf<T> description;
    describe(description);
}
// Makes the classes known by name. Registering a class again has no effect.
template <class... T> void registerClasses() { (registerClass<T>(), ...); }

// Looks up a class by "a.b.C" or "a.b::C". An unknown name or a class of another kind is logged and gives null.
Class* classNamed(std::string_view name, Kind);
Class* classNamed(std::string_view name); // Accepts any kind.
Class* classTagged(std::string_view tag); // Looks up the type tag of a saved record.
Ref<Object> create(std::string_view name, Kind);
Ref<Object> create(std::string_view name, Kind, const Value::List& arguments);
Ref<Object> create(const Class&, const Value::List& arguments = {}); // Null if no constructor matches.
std::vector<Class*> classesOfKind(Kind);                             // Sorted by name.
bool isA(const Class&, const Class& base);

const Field* fieldNamed(const Class&, std::string_view name); // Includes inherited fields; null if missing.
const Operation* operationNamed(const Class&, std::string_view name);
std::vector<const Field*> fieldsOf(const Class&); // Inherited fields come first.

std::string qualifiedName(const Class&); // "game.scenes.map::Map"
std::string shortName(const Class&);     // "Map"
std::string folderOf(const Class&);      // "game/scenes/map"

} // namespace platform
