#pragma once
// Listener lists. A listener is an owner and a method: added twice it counts once, whoever knows both removes
// it, and it goes silent when its owner has ended.
//
//     door->reached.add(this, &Street::enter);
//     door->reached.remove(this, &Street::enter);
//
// During a dispatch everything is allowed: listeners added now are first called by the next dispatch, removed
// ones not at all, and the sender itself may go.

#include "platform/base/Callback.h"

namespace platform {

class SignalBase { // one pointer until somebody listens
public:
    SignalBase() = default;
    SignalBase(const SignalBase&) {} // a copy has no listeners
    SignalBase& operator=(const SignalBase&) { return *this; }
    ~SignalBase() {
        if (list_) close();
    }

    void removeAll(); // inside a listener: no one after it is called
    size_t numListeners() const;

protected:
    void insert(StoredCall&&, bool once);
    void erase(const StoredCall&);
    void send(void** arguments, bool inTurns = false);

private:
    struct List;
    void close();
    List* list_ = nullptr;

protected:
    bool heard() const { return list_; }
};

template <class... A> class Signal : public SignalBase {
public:
    template <class T, class F, class... B> void add(T* owner, F listener, B... bound) {
        insert(Callback<A...>(owner, listener, std::move(bound)...), false);
    }
    template <class T, class F, class... B> void addOnce(T* owner, F listener, B... bound) {
        insert(Callback<A...>(owner, listener, std::move(bound)...), true);
    }
    void add(Callback<A...> listener) { insert(std::move(listener), false); }
    void addOnce(Callback<A...> listener) { insert(std::move(listener), true); }

    // Takes the signal over from whoever listened.
    template <class T, class F, class... B> void only(T* owner, F listener, B... bound) {
        removeAll();
        add(owner, listener, std::move(bound)...);
    }
    template <class T, class M> void remove(T* owner, M method) { erase(Callback<A...>(owner, method)); }

    void dispatch(A... arguments) {
        if (!heard()) return;
        void* all[] = {const_cast<void*>(static_cast<const void*>(&arguments))..., nullptr};
        send(all);
    }
    // Each listener in a turn of its own: an error ends that one only.
    void dispatchInTurns(A... arguments) {
        if (!heard()) return;
        void* all[] = {const_cast<void*>(static_cast<const void*>(&arguments))..., nullptr};
        send(all, true);
    }
};

} // namespace platform
