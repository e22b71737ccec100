#pragma once
// Shared objects of the one game thread: counted, watched, known by class.
//
//     Ref<Door> door = make<Door>("left");     // owns
//     Weak<Door> seen = door;                  // watches; empty once the last Ref has gone
//
// What loses its last Ref is freed at the end of the turn, so a plain pointer stays good until then.

#include <cassert>
#include <cstddef>
#include <cstdint>
#include <new>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace platform {

struct ClassData;

// What is known of one class. There is one for every class that make() creates, without registration;
// describing a class adds its name, kind and fields (platform/data/classes.h).
struct Class {
    const std::type_info* type;
    ClassData* data = nullptr;
    int live = 0;         // objects that exist now
    uint16_t key = 0;     // as a component: its number, given at first use
    bool counted = false; // stands in the census

    explicit constexpr Class(const std::type_info* t) : type(t) {}
    Class(const Class&) = delete;
};
template <class T> inline constinit Class classOf{&typeid(T)};

class Object {
public:
    Object();
    Object(const Object&) : Object() {} // a copy is a new object: nobody holds or watches it yet
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    static void* operator new(size_t) = delete; // make<T>(…) creates
    static void operator delete(void* room) { ::operator delete(room); }

    Class& exactClass() const { return *class_; }

    // From now on no callback reaches it.
    void end() { ended_ = true; }
    bool ended() const { return ended_; }

    void retain() const { ++count_; }
    void release() const {
        if (--count_ == 0) drop();
    }
    uint32_t count() const { return count_; }

    // Outlives the object as long as somebody watches it. It, not the address, is the object's identity:
    // a later object may get the same address.
    struct Life {
        const Object* object;
        uint32_t watchers;
        void unwatch() {
            if (--watchers == 0) delete this;
        }
    };
    Life* life() const { return life_ ? life_ : newLife(); }

private:
    template <class T, class... A> friend auto make(A&&...);
    friend class Turn;

    struct NextClass { // the class of the next object born
        Class* before;
        explicit NextClass(Class&);
        ~NextClass();
    };
    Life* newLife() const;
    void drop() const;

    Class* class_;
    mutable Life* life_ = nullptr;
    mutable uint32_t count_ = 1; // held by make() while the constructor runs, so that it may hand out `this`
    bool ended_ = false;
    mutable bool dropped_ = false;
};

// Everything that one event, callback or frame does. At the end of the outermost turn the objects that
// were let go are freed.
class Turn {
public:
    Turn() { ++depth_; }
    ~Turn() {
        if (depth_ == 1) freeDropped();
        --depth_;
    }
    Turn(const Turn&) = delete;
    static bool running() { return depth_ > 0; }

private:
    friend class Object;
    static void freeDropped();
    static inline int depth_ = 0;
};

[[noreturn, gnu::cold]] void throwMissing(const std::type_info&); // "No Door here"

template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) { hold(); }
    Ref(const Ref& other) : object_(other.object_) { hold(); }
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Ref(const Ref<U>& other)
        : Ref(static_cast<T*>(other.get())) {}
    ~Ref() {
        if (object_) asObject()->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }
    static Ref adopt(T* held) {
        Ref ref;
        ref.object_ = held;
        return ref;
    }

    T* get() const { return object_; }
    operator T*() const { return object_; }
    T* operator->() const {
        if (!object_) [[unlikely]]
            throwMissing(typeid(T));
        return object_;
    }
    T& operator*() const { return *operator->(); }

private:
    void hold() const {
        if (object_) asObject()->retain();
    }
    // Object is the first base of every shared class, so this holds for a class that is only declared too.
    const Object* asObject() const { return reinterpret_cast<const Object*>(object_); }
    T* object_ = nullptr;
};

template <class T> class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) : object_(object), life_(object ? object->life() : nullptr) { watch(); }
    template <class U>
    requires std::is_convertible_v<U*, T*> Weak(const Ref<U>& ref) : Weak(static_cast<T*>(ref.get())) {}
    Weak(const Weak& other) : object_(other.object_), life_(other.life_) { watch(); }
    Weak(Weak&& other) noexcept
        : object_(std::exchange(other.object_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
    ~Weak() {
        if (life_) life_->unwatch();
    }
    Weak& operator=(Weak other) noexcept {
        std::swap(object_, other.object_);
        std::swap(life_, other.life_);
        return *this;
    }

    T* get() const { return life_ && life_->object && life_->object->count() ? object_ : nullptr; }
    operator T*() const { return get(); }
    T* operator->() const {
        T* object = get();
        if (!object) [[unlikely]]
            throwMissing(typeid(T));
        return object;
    }
    T& operator*() const { return *operator->(); }

private:
    void watch() const {
        if (life_) ++life_->watchers;
    }
    T* object_ = nullptr;
    Object::Life* life_ = nullptr;
};

template <class T, class... A> auto make(A&&... arguments) {
    static_assert(std::is_base_of_v<Object, T>);
    void* room = ::operator new(sizeof(T));
    Object::NextClass next(classOf<T>);
    T* object;
    try {
        object = ::new (room) T(std::forward<A>(arguments)...);
    } catch (...) {
        ::operator delete(room);
        throw;
    }
    assert(static_cast<void*>(static_cast<Object*>(object)) == object && "Object must be the first base");
    return Ref<T>::adopt(object);
}

} // namespace platform
