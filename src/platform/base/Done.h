#pragma once
// What takes time (a line, a walk, a tween, a delay) gives back a Done. Ignore it, hang a method on it with
// `then`, or wait for it in a story (story.h).

#include "platform/base/Callback.h"

#include <vector>

namespace platform {

class Happening : public Object {
public:
    bool isOver() const { return over_; }
    void finish(); // once; a second call changes nothing
    void then(Callback<>);

private:
    std::vector<Callback<>> next_;
    bool over_ = false;
};

class Done {
public:
    Done() : what_(make<Happening>()) {}

    // No call answers before it returns: what is over already answers in the next turn.
    template <class T, class F, class... B> void then(T* owner, F deed, B... bound) const {
        what_->then({owner, deed, std::move(bound)...});
    }
    void then(Callback<> deed) const { what_->then(std::move(deed)); }
    bool isOver() const { return what_->isOver(); }

    void finish() const { what_->finish(); }
    // For whoever wants a callback: `load(path, done.finisher())`.
    Callback<> finisher() const {
        return {what_.get(), [](Ref<Happening>& what) { what->finish(); }, what_};
    }

    // Over with the next dispatch of that signal, whatever it carries.
    template <class S> void finishOn(S& signal) const {
        signal.addOnce(
            what_.get(), [](Ref<Happening>& what) { what->finish(); }, what_);
    }

    // What is over as soon as it is asked.
    static Done already() {
        Done done;
        done.finish();
        return done;
    }

private:
    Ref<Happening> what_;
};

} // namespace platform
