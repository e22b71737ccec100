#pragma once
// A story is a C++20 coroutine: a method that returns Story suspends at `await(…)` and resumes when the awaited thing
// completes. It belongs to its owner (a scene, popup or group). When the owner ends, the coroutine is destroyed
// wherever it is suspended, which runs the destructors of its locals.
//
//     Story MyHouse::quiz() {
//         auto quiz = open<HouseQuiz>();
//         await(quiz->removed);
//         if (quiz->complete) await(rita.say("thanks"));
//     }
//
// A story takes its arguments by value. Keep no raw pointer, reference or iterator across an `await`, because anything
// may have changed in the meantime.

#include "platform/base/Done.h"
#include "platform/base/Error.h"
#include "platform/base/Signal.h"

#include <coroutine>
#include <string>

namespace platform {

class Story;
class StoryFrame;

// The running stories of one owner, which must have this as a field named `stories`.
class Stories {
public:
    explicit Stories(Object* owner) : owner_(owner) {}
    ~Stories() { end(); }
    Stories(const Stories&) = delete;

    void end();                               // Destroys all stories. End the owner first, so that none resumes.
    std::vector<std::string> waiting() const; // Returns where each story is suspended: "House.cpp:42".

private:
    friend class StoryFrame;
    Object* owner_;
    StoryFrame* first_ = nullptr;
};

// The handle of one coroutine frame, linked into its owner's Stories.
class StoryFrame : public Object {
public:
    void begin(Stories&, std::coroutine_handle<>);
    void close(); // Called when the coroutine is destroyed.
    void wait(const Done&, const char* file, int line);
    // Returns whether the story may continue past an await without suspending.
    bool canContinue(const Done& awaited);
    void cancel();

private:
    friend class Stories;
    bool mustEnd() const { return !stories_ || stories_->owner_->ended(); }
    void unlink();
    void resume();
    std::coroutine_handle<> handle_;
    Stories* stories_ = nullptr;
    StoryFrame *previous_ = nullptr, *next_ = nullptr;
    const char* file_ = "";
    int line_ = 0;
    int awaitsWithoutSuspending_ = 0;
    bool waiting_ = false;
};

class Story : public Done {
public:
    struct promise_type {
        template <class T, class... A> explicit promise_type(T& owner, A&&...) {
            frame->begin(owner.stories, std::coroutine_handle<promise_type>::from_promise(*this));
        }
        ~promise_type() { frame->close(); }
        Story get_return_object() { return Story(done, frame); }
        std::suspend_never initial_suspend() noexcept { return {}; }
        // Whoever waits for this story goes on here, when its locals (such as its locks) are gone, however it has ended.
        std::suspend_never final_suspend() noexcept {
            done.finish();
            return {};
        }
        void return_void() {}
        void unhandled_exception() { turnFailed(); }

        struct Awaited {
            const Done& done;
            const char* file;
            int line;
        };
        struct Wait {
            Awaited awaited;
            StoryFrame* frame;
            bool await_ready() const { return frame->canContinue(awaited.done); }
            void await_suspend(std::coroutine_handle<>) { frame->wait(awaited.done, awaited.file, awaited.line); }
            void await_resume() const {}
        };
        Wait await_transform(Awaited awaited) { return {awaited, frame.get()}; }
        void await_transform(Done) = delete; // Write await(…) instead of co_await.

        Ref<StoryFrame> frame = make<StoryFrame>();
        Done done;
    };

    Story() : Done(already()) {} // A story that is not running, for use as a field.

    // Destroys the coroutine where it is suspended, or at its next await if it is running, and completes this Done.
    // Whatever it had started (a tween, another story) carries on.
    void cancel() const;

private:
    Story(Done done, StoryFrame* frame) : Done(std::move(done)), frame_(frame) {}
    Weak<StoryFrame> frame_;
};

inline Done awaited(Done done) { return done; }
template <class... A> Done awaited(Signal<A...>& signal) {
    Done done;
    done.finishOn(signal);
    return done;
}

// The result of `any`: a Done that also tells which of its inputs completed first.
class Race : public Done {
public:
    explicit Race(const std::vector<Done>& inputs);
    int winner() const {
        return result_->winner;
    } // Returns the index of the first input to complete, or -1 until then.

private:
    struct Result : Object {
        int winner = -1;
    };
    Ref<Result> result_ = make<Result>();
};

// Completes with the first of several Dones or signals. The others carry on.
//
//     const Race answer = any(event("right"), wait(10));
//     await(answer);
//     if (answer.winner() == 1) giveHint();
template <class... A> Race any(A&&... inputs) { return Race({awaited(std::forward<A>(inputs))...}); }

// Completes when all of several Dones or signals have.
Done all(std::vector<Done> inputs);
template <class A, class B, class... C> Done all(A&& first, B&& second, C&&... more) {
    return all(std::vector<Done>{awaited(first), awaited(second), awaited(more)...});
}

template <class P>
constexpr bool ownsItsValue = !std::is_reference_v<P> && !std::is_pointer_v<P> && !std::is_same_v<P, std::string_view>;

} // namespace platform

template <class T, class... P> struct std::coroutine_traits<platform::Story, T&, P...> {
    static_assert((platform::ownsItsValue<P> && ...),
                  "a story outlives the call that starts it: it takes std::string, Ref<…> and plain values");
    using promise_type = platform::Story::promise_type;
};

// Suspends the story until a Done completes or a signal is dispatched. The operand is evaluated in a statement of its
// own, because g++ 12 destroys some temporaries twice when they share an expression with co_await.
#define await(...)                                                                                                     \
    do {                                                                                                               \
        ::platform::Done awaitedDone_ = ::platform::awaited(__VA_ARGS__);                                              \
        co_await ::platform::Story::promise_type::Awaited{awaitedDone_, __FILE__, __LINE__};                           \
    } while (false)
