#pragma once
// A Done is a future without a value, returned by everything that takes time (a spoken line, a walk, a tween, a delay).
// Ignore it, attach a callback with `then`, or `await` it in a story (Story.h).

#include "platform/base/Callback.h"

#include <vector>

namespace platform {

// The state shared by all copies of a Done.
class DoneState : public Object {
public:
    [[nodiscard]] bool isOver() const { return over_; }
    void finish(); // Runs the callbacks. Further calls do nothing.
    void then(Callback<>);

private:
    std::vector<Callback<>> callbacks_;
    bool over_ = false;
};

class Done {
public:
    Done() : state_(make<DoneState>()) {}

    // Runs the callback on completion. If already complete, it runs in the next turn, never inside this call.
    template <class T, class F, class... B> void then(T* owner, F callback, B... bound) const {
        state_->then({owner, callback, std::move(bound)...});
    }
    void then(Callback<> callback) const { state_->then(std::move(callback)); }
    [[nodiscard]] bool isOver() const { return state_->isOver(); }

    void finish() const { state_->finish(); }
    // Returns a callback that completes this Done: `load(path, done.finisher())`.
    [[nodiscard]] Callback<> finisher() const {
        return {state_.get(), [](Ref<DoneState>& state) { state->finish(); }, state_};
    }

    // Completes this Done on the next dispatch of the signal.
    template <class S> void finishOn(S& signal) const {
        signal.addOnce(
            state_.get(), [](Ref<DoneState>& state) { state->finish(); }, state_);
    }

    // Returns a Done that is already complete.
    static Done already() {
        Done done;
        done.finish();
        return done;
    }

    // Returns a Done that completes in the next frame. A command that can't be carried out returns this, so that a
    // story that repeats the command in a loop still suspends.
    static Done nextFrame();

private:
    Ref<DoneState> state_;
};

// Completes its Done at the latest when it is freed. Bound to a callback, it ends a wait even if that callback is
// dropped without being called.
struct DoneGuard : Object {
    Done done;
    ~DoneGuard() override;

    // Returns a callback that completes the Done and keeps this guard alive.
    [[nodiscard]] Callback<> finisher();
};

} // namespace platform
