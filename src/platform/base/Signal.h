#pragma once
// Signals and slots. A listener is identified by its owner and method: adding it twice has no effect, the same pair
// removes it, and it is no longer called once its owner has ended.
//
//     door->reached.add(this, &Street::enter);
//     door->reached.remove(this, &Street::enter);
//
// Dispatch is re-entrant. Listeners added during a dispatch are first called by the next one, removed listeners are not
// called, and the signal itself may be destroyed.

#include "platform/base/Callback.h"

namespace platform {

class SignalBase { // The list is allocated for the first listener.
public:
    SignalBase() = default;
    SignalBase(const SignalBase&) {} // A copy has no listeners.
    SignalBase& operator=(const SignalBase&) { return *this; }
    ~SignalBase() {
        if (list_) close();
    }

    void removeAll();                                    // During a dispatch, the remaining listeners are skipped.
    void removeIf(bool (*matches)(const Object& owner)); // Removes the listeners whose owner matches.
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
    bool hasList() const { return list_; }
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

    // Replaces all listeners with this one.
    template <class T, class F, class... B> void only(T* owner, F listener, B... bound) {
        removeAll();
        add(owner, listener, std::move(bound)...);
    }
    template <class T, class M> void remove(T* owner, M method) { erase(Callback<A...>(owner, method)); }

    void dispatch(A... arguments) {
        if (!hasList()) return;
        void* all[] = {const_cast<void*>(static_cast<const void*>(&arguments))..., nullptr};
        send(all);
    }
    // Calls each listener in its own turn, so that an exception in one does not skip the others.
    void dispatchInTurns(A... arguments) {
        if (!hasList()) return;
        void* all[] = {const_cast<void*>(static_cast<const void*>(&arguments))..., nullptr};
        send(all, true);
    }
};

} // namespace platform
