#pragma once
// A callback is an owner, one of its methods, and optionally some values bound to it.
//
//     void load(std::string path, Callback<const Value&> done);
//     files.load("scene.xml", {this, &Street::arrived, layer});
//
// The method takes the caller's arguments (or only the first few), followed by the bound values. Bound objects are kept
// alive and strings are copied. A stored lambda may capture only `this`; anything else it needs must be bound. The
// callback does nothing once its owner has ended or been freed.

#include "platform/base/Object.h"

#include <cstring>
#include <string>
#include <string_view>
#include <tuple>

namespace platform {

// The type-erased part of every Callback, which signals store and compare.
class StoredCall {
public:
    StoredCall() = default;
    StoredCall(StoredCall&& other) noexcept { moveFrom(other); }
    StoredCall& operator=(StoredCall&& other) noexcept {
        if (this != &other) {
            free();
            moveFrom(other);
        }
        return *this;
    }
    ~StoredCall() { free(); }

    explicit operator bool() const { return run_; }
    bool ownerAlive() const { return life_ && life_->object && life_->object->count() && !owner_->ended(); }
    Object* owner() const { return owner_; }

    // Returns whether both call the same method of the same owner. Callbacks with bound values are never equal.
    bool same(const StoredCall& other) const { return !bound_ && !other.bound_ && identity() == other.identity(); }
    struct Identity {
        const void *owner, *method, *thisAdjustment;
        bool operator==(const Identity&) const = default;
    };
    Identity identity() const { return {life_, method_[0], method_[1]}; }
    bool hasBound() const { return bound_; }

    void runWith(void** arguments) const; // Does nothing if the owner has ended or been freed.

protected:
    struct Bound {
        virtual ~Bound() = default;
    };
    using Run = void (*)(const StoredCall&, void** arguments);
    explicit StoredCall(Object* owner) : owner_(owner), life_(owner->life()) { ++life_->watchers; }

    Object* owner_ = nullptr;
    Object::Life* life_ = nullptr;
    Run run_ = nullptr;
    void* method_[2] = {};
    Bound* bound_ = nullptr;

private:
    void moveFrom(StoredCall& other) {
        std::memcpy(static_cast<void*>(this), &other, sizeof *this);
        other.life_ = nullptr;
        other.run_ = nullptr;
        other.bound_ = nullptr;
    }
    void free() {
        if (life_) life_->unwatch();
        delete std::exchange(bound_, nullptr);
    }
};

namespace detail {
template <class M> struct MethodOf;
template <class R, class C, class... P> struct MethodOf<R (C::*)(P...)> {
    static constexpr size_t count = sizeof...(P);
    template <class T> using In = R (T::*)(P...);
};
template <class R, class C, class... P> struct MethodOf<R (C::*)(P...) const> : MethodOf<R (C::*)(P...)> {
    template <class T> using In = R (T::*)(P...) const;
};

template <class F>
concept Lambda = requires {
    &F::operator();
};

// A captured reference or pointer has the size of `this`, so only its value can tell them apart.
template <class F, class T> bool capturesOnlyOwner(const F& lambda, const T* owner) {
    if constexpr (sizeof lambda == sizeof owner && std::is_trivially_copyable_v<F>)
        return std::memcmp(&lambda, &owner, sizeof owner) == 0;
    else return true;
}

// Maps the type of a bound value to the owning type in which it is stored.
template <class T> struct Stored {
    static_assert(!std::is_pointer_v<T>,
                  "bind objects, strings and plain values: a pointer may outlive what it points to");
    using Type = T;
};
template <class T>
requires std::is_base_of_v<Object, T>
struct Stored<T*> {
    using Type = Ref<T>;
};
template <> struct Stored<std::string_view> { using Type = std::string; };
template <> struct Stored<const char*> { using Type = std::string; };
} // namespace detail

template <class... A> class Callback : public StoredCall {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class T, class M, class... B>
    requires std::is_member_function_pointer_v<M> Callback(T* owner, M inherited, B... bound) : StoredCall(owner) {
        using Method = typename detail::MethodOf<M>::template In<T>;
        const Method method = inherited; // Converted, because two bases may use the same vtable index.
        static_assert(sizeof method <= sizeof method_);
        std::memcpy(method_, &method, sizeof method);
        using Forwarded = std::make_index_sequence<forwardedCount<M, sizeof...(B)>()>;
        if constexpr (sizeof...(B) == 0) {
            run_ = [](const StoredCall& self, void** arguments) {
                auto& call = static_cast<const Callback&>(self);
                pass(Forwarded{}, arguments,
                     [&](auto&... a) { (call.template ownerAs<T>()->*call.template methodAs<Method, M>())(a...); });
            };
        } else {
            bound_ = new Values<typename detail::Stored<B>::Type...>(std::move(bound)...);
            run_ = [](const StoredCall& self, void** arguments) {
                auto& call = static_cast<const Callback&>(self);
                auto& values = static_cast<Values<typename detail::Stored<B>::Type...>*>(call.bound_)->all;
                std::apply(
                    [&](auto&... b) {
                        pass(Forwarded{}, arguments, [&](auto&... a) {
                            (call.template ownerAs<T>()->*call.template methodAs<Method, M>())(a..., b...);
                        });
                    },
                    values);
            };
        }
    }

    template <class T, detail::Lambda F, class... B> Callback(T* owner, F lambda, B... bound) : StoredCall(owner) {
        static_assert(sizeof lambda <= sizeof(void*),
                      "a stored lambda keeps only `this`; give the rest as bound values, which are kept alive");
        assert(detail::capturesOnlyOwner(lambda, owner) && "a stored lambda may capture only its owner");
        using Forwarded = std::make_index_sequence<forwardedCount<decltype(&F::operator()), sizeof...(B)>()>;
        bound_ = new Values<F, typename detail::Stored<B>::Type...>(std::move(lambda), std::move(bound)...);
        run_ = [](const StoredCall& self, void** arguments) {
            auto& call = static_cast<const Callback&>(self);
            auto& values = static_cast<Values<F, typename detail::Stored<B>::Type...>*>(call.bound_)->all;
            std::apply([&](F& f, auto&... b) { pass(Forwarded{}, arguments, [&](auto&... a) { f(a..., b...); }); },
                       values);
        };
    }

    void operator()(A... arguments) const {
        void* all[] = {const_cast<void*>(static_cast<const void*>(&arguments))..., nullptr};
        runWith(all);
    }

private:
    template <class... V> struct Values : Bound {
        template <class... W> explicit Values(W&&... values) : all(V(std::forward<W>(values))...) {}
        std::tuple<V...> all;
    };
    template <class M, size_t bound> static constexpr size_t forwardedCount() {
        constexpr size_t parameters = detail::MethodOf<M>::count;
        static_assert(parameters >= bound && parameters - bound <= sizeof...(A),
                      "the method takes the caller's arguments or the first few of them, then the bound ones");
        return parameters - bound;
    }
    template <size_t... I, class F> static void pass(std::index_sequence<I...>, void** arguments, F&& call) {
        using All = std::tuple<std::remove_reference_t<A>*..., void*>;
        call(*static_cast<std::tuple_element_t<I, All>>(arguments[I])...);
    }
    template <class T> T* ownerAs() const { return static_cast<T*>(owner_); }
    template <class Method, class M> M methodAs() const {
        Method method;
        std::memcpy(&method, method_, sizeof method);
        return static_cast<M>(method);
    }
};

} // namespace platform
