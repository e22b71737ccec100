#pragma once
// Classes by name, fields by name. A class that data files, stored texts or tweens can name describes itself
// once, beside its definition:
//
//     void describe(ClassOf<Sleep>& c) {
//         c.named("game.components.entity.Sleep").kind(Kind::Component);
//         c.field("sleeping", &Sleep::sleeping).field("zone", &Sleep::zone);
//     }
//
// and its folder enters it: `void enterComponents() { enter<Sleep, Spatial>(); }`

#include "platform/base/object.h"

#include <cstring>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

class Value;

enum class Kind : uint8_t {
    None, Scene, IslandEvents, Popup, View, Group, CardContent, Activity, MapPage, PageItem, Component, System,
    Animation, SpecialAbility, PartBehavior, EmitterPreset, Display, Record
};

// A number that remembers being written: `spatial->x += 5` is seen by whoever looks for changes. Writing `value`
// itself goes past that.
struct Watched {
    double value = 0;
    bool fresh = false;

    constexpr Watched() = default;
    constexpr explicit Watched(double v, bool f = false) : value(v), fresh(f) {}
    Watched(const Watched&) = default;
    operator double() const { return value; }
    Watched& operator=(double v) {
        value = v;
        fresh = true;
        return *this;
    }
    Watched& operator=(const Watched& other) { return *this = other.value; }
    Watched& operator+=(double v) { return *this = value + v; }
    Watched& operator-=(double v) { return *this = value - v; }
    Watched& operator*=(double v) { return *this = value * v; }
};

// One described field. Resolved once by name, then as quick as a member.
class Field {
public:
    enum Type : uint8_t { Flag, Number, Whole, Text, WatchedNumber, Accessor, Any };
    std::string_view name;
    Type type;

    double number(const Object*) const;
    void setNumber(Object*, double) const; // through the setter
    Value value(const Object*) const;
    void setValue(Object*, const Value&) const;

    uint32_t offset = 0; // of a plain member
    void *getter[2] = {}, *setter[2] = {};
    double (*read)(const Field&, const Object*) = nullptr;
    void (*write)(const Field&, Object*, double) = nullptr;
    Value (*readAny)(const Field&, const Object*) = nullptr;
    void (*writeAny)(const Field&, Object*, const Value&) = nullptr;
};

// An operation that data may call, with the fewest and most arguments it takes.
struct Operation {
    std::string_view name;
    int fewest, most;
    Value (*call)(Object*, const std::vector<Value>& arguments);
};

struct ClassData {
    std::string_view name; // "game.components.entity.Sleep"
    Kind kind = Kind::None;
    Class* base = nullptr;
    Ref<Object> (*create)() = nullptr;
    Ref<Object> (*createWith)(const std::vector<Value>& arguments) = nullptr;
    std::vector<Field> fields;
    std::vector<Operation> operations;
};

class ClassOfBase { // compiled once; ClassOf<T> only adds the types
public:
    explicit ClassOfBase(Class&);

protected:
    Field& add(std::string_view name, Field::Type, size_t offset);
    ClassData& data_;
};

template <class T> class ClassOf : ClassOfBase {
public:
    ClassOf() : ClassOfBase(classOf<T>) {
        if constexpr (std::is_default_constructible_v<T>) data_.create = []() -> Ref<Object> { return make<T>(); };
    }
    ClassOf& named(std::string_view name) {
        data_.name = name;
        return *this;
    }
    ClassOf& kind(Kind kind) {
        data_.kind = kind;
        return *this;
    }
    template <class B> ClassOf& extends() {
        static_assert(std::is_base_of_v<B, T>);
        data_.base = &classOf<B>;
        return *this;
    }
    template <class V> ClassOf& field(std::string_view name, V T::*member) {
        constexpr Field::Type type = std::is_same_v<V, bool>          ? Field::Flag
                                     : std::is_same_v<V, double>      ? Field::Number
                                     : std::is_same_v<V, int>         ? Field::Whole
                                     : std::is_same_v<V, Watched>     ? Field::WatchedNumber
                                                                      : Field::Text;
        static_assert(type != Field::Text || std::is_same_v<V, std::string>);
        add(name, type, offsetOf(member));
        return *this;
    }
    ClassOf& field(std::string_view name, double (T::*get)() const, void (T::*set)(double)) {
        Field& field = add(name, Field::Accessor, 0);
        static_assert(sizeof get <= sizeof field.getter);
        std::memcpy(field.getter, &get, sizeof get);
        std::memcpy(field.setter, &set, sizeof set);
        field.read = [](const Field& f, const Object* o) {
            double (T::*method)() const;
            std::memcpy(&method, f.getter, sizeof method);
            return (static_cast<const T*>(o)->*method)();
        };
        field.write = [](const Field& f, Object* o, double value) {
            void (T::*method)(double);
            std::memcpy(&method, f.setter, sizeof method);
            (static_cast<T*>(o)->*method)(value);
        };
        return *this;
    }
    ClassOf& operation(Operation operation) {
        data_.operations.push_back(operation);
        return *this;
    }
    ClassOf& madeWith(Ref<Object> (*create)(const std::vector<Value>&)) {
        data_.createWith = create;
        return *this;
    }

private:
    template <class V> static size_t offsetOf(V T::*member) {
        alignas(T) static char room[sizeof(T)]; // never an object: only its addresses are read
        auto* object = reinterpret_cast<T*>(room);
        return static_cast<size_t>(reinterpret_cast<char*>(&(object->*member)) - room);
    }
};

template <class T> void enterOne() {
    ClassOf<T> description;
    describe(description);
}
template <class... T> void enter() { (enterOne<T>(), ...); }

// "a.b.C" or "a.b::C". An unknown name, or one of another kind, gives none and a trace.
Class* classNamed(std::string_view name, Kind);
Ref<Object> create(std::string_view name, Kind);
Ref<Object> create(std::string_view name, Kind, const std::vector<Value>& arguments);
bool isA(const Class&, const Class& base);

const Field* fieldNamed(const Class&, std::string_view name); // its own or a base's; none when missing
const Operation* operationNamed(const Class&, std::string_view name);
std::vector<const Field*> fieldsOf(const Class&);

std::string qualifiedName(const Class&); // "game.scenes.map::Map"
std::string shortName(const Class&);     // "Map"
std::string folderOf(const Class&);      // "game/scenes/map"

} // namespace platform
