#pragma once
// The base class of everything shared on the game thread: intrusive reference counting, weak references and class
// identity.
//
//     Ref<Door> door = make<Door>("left");     // Keeps the door alive.
//     Weak<Door> seen = door;                  // Becomes null when the last Ref is gone.
//
// Deletion is deferred to the end of the turn, so a raw pointer stays valid until then.

#include <cassert>
#include <cstddef>
#include <cstdint>
#include <new>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace platform {

struct ClassData;

// Run-time information about a class. Every class that make() creates has one without registration; describing a class
// adds its name, kind and fields (platform/data/classes.h).
struct Class {
    const std::type_info* type;
    ClassData* data = nullptr;
    int live = 0;         // The number of live instances.
    uint16_t key = 0;     // The component type index, assigned at first use.
    bool counted = false; // Whether census() lists this class.

    explicit constexpr Class(const std::type_info* t) : type(t) {}
    Class(const Class&) = delete;
};
template <class T> inline constinit Class classOf{&typeid(T)};

class Object {
public:
    Object();
    Object(const Object&) : Object() {} // A copy starts without references.
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    static void* operator new(size_t) = delete; // Use make<T>(…).
    static void operator delete(void* memory) { ::operator delete(memory); }

    Class& exactClass() const { return *class_; }

    // Marks the object as ended: callbacks that it owns are no longer called.
    void end() { ended_ = true; }
    bool ended() const { return ended_; }

    void retain() const { ++count_; }
    void release() const {
        if (--count_ == 0) drop();
    }
    uint32_t count() const { return count_; }

    // The control block of weak references, which outlives the object while any exist. It also serves as the object's
    // identity, since a later object may reuse the address.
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

    struct NextClass { // Passes the class from make() to Object's constructor.
        Class* before;
        explicit NextClass(Class&);
        ~NextClass();
    };
    Life* newLife() const;
    void drop() const;

    Class* class_;
    mutable Life* life_ = nullptr;
    mutable uint32_t count_ = 1; // make() holds one reference, so a constructor may hand out `this`.
    bool ended_ = false;
    mutable bool dropped_ = false;
};

// A scope around one event, callback or frame. When the outermost Turn ends, the objects that lost their last reference
// are deleted, as with an autorelease pool.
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

[[noreturn, gnu::cold]] void throwMissing(const std::type_info&); // Throws an Error such as "No Door here".

// A strong reference. Dereferencing a null Ref throws an Error that names T.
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
    // Takes over a reference that has already been counted.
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
    // Object is always the first base, so this cast also works for an incomplete T.
    const Object* asObject() const { return reinterpret_cast<const Object*>(object_); }
    T* object_ = nullptr;
};

// A weak reference, which is null once the object has lost its last Ref. Dereferencing null throws an Error.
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

// Creates an Object and returns a Ref<T> to it.
template <class T, class... A> auto make(A&&... arguments) {
    static_assert(std::is_base_of_v<Object, T>);
    void* memory = ::operator new(sizeof(T));
    Object::NextClass next(classOf<T>);
    T* object;
    try {
        object = ::new (memory) T(std::forward<A>(arguments)...);
    } catch (...) {
        ::operator delete(memory);
        throw;
    }
    assert(static_cast<void*>(static_cast<Object*>(object)) == object && "Object must be the first base");
    return Ref<T>::adopt(object);
}

} // namespace platform
