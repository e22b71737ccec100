#pragma once
// Scene code that waits line by line. A method that returns Story waits with `await(…)` and goes on there when the
// time has come. It ends with its teller (a scene, popup or group), wherever it stands, and lets go what it holds.
//
//     Story MyHouse::quiz() {
//         auto quiz = open<HouseQuiz>();
//         await(quiz->removed);
//         if (quiz->complete) await(rita.say("thanks"));
//     }
//
// A story takes its arguments by value. Keep no pointer, reference or iterator across an `await`: look again, since
// anything may have happened meanwhile.

#include "platform/base/Done.h"
#include "platform/base/Error.h"
#include "platform/base/Signal.h"

#include <coroutine>
#include <string>

namespace platform {

class Story;
class Page;

// The running stories of one teller, who has it as its field `stories`.
class Stories {
public:
    explicit Stories(Object* teller) : teller_(teller) {}
    ~Stories() { end(); }
    Stories(const Stories&) = delete;

    void end();                               // the teller ends first, so that none goes on
    std::vector<std::string> waiting() const; // "house.cpp:42", the first to ask when a scene hangs

private:
    friend class Page;
    Object* teller_;
    Page* first_ = nullptr;
};

class Page : public Object { // one running story
public:
    void begin(Stories&, std::coroutine_handle<>);
    void close(); // it is told
    void wait(const Done&, const char* file, int line);
    bool tellerEnded() const { return !stories_ || stories_->teller_->ended(); }

private:
    friend class Stories;
    void leave();
    void turn();
    std::coroutine_handle<> at_;
    Stories* stories_ = nullptr;
    Page *previous_ = nullptr, *next_ = nullptr;
    const char* file_ = "";
    int line_ = 0;
    bool waiting_ = false;
};

class Story : public Done {
public:
    struct promise_type {
        template <class T, class... A> explicit promise_type(T& teller, A&&...) {
            page->begin(teller.stories, std::coroutine_handle<promise_type>::from_promise(*this));
        }
        ~promise_type() { page->close(); }
        Story get_return_object() { return Story(done); }
        std::suspend_never initial_suspend() noexcept { return {}; }
        std::suspend_never final_suspend() noexcept { return {}; }
        void return_void() { done.finish(); }
        void unhandled_exception() {
            turnFailed();
            done.finish();
        }

        struct Awaited {
            const Done& done;
            const char* file;
            int line;
        };
        struct Wait {
            Awaited for_;
            Page* page;
            bool await_ready() const { return for_.done.isOver() && !page->tellerEnded(); }
            void await_suspend(std::coroutine_handle<>) { page->wait(for_.done, for_.file, for_.line); }
            void await_resume() const {}
        };
        Wait await_transform(Awaited awaited) { return {awaited, page.get()}; }
        void await_transform(Done) = delete; // write await(…)

        Ref<Page> page = make<Page>();
        Done done;
    };

private:
    explicit Story(Done done) : Done(std::move(done)) {}
};

inline Done awaited(Done done) { return done; }
template <class... A> Done awaited(Signal<A...>& signal) {
    Done done;
    done.finishOn(signal);
    return done;
}

template <class P>
constexpr bool staysGood = !std::is_reference_v<P> && !std::is_pointer_v<P> && !std::is_same_v<P, std::string_view>;

} // namespace platform

template <class T, class... P> struct std::coroutine_traits<platform::Story, T&, P...> {
    static_assert((platform::staysGood<P> && ...),
                  "a story outlives the call that starts it: it takes std::string, Ref<…> and plain values");
    using promise_type = platform::Story::promise_type;
};

// What it waits for is worked out in a statement of its own: g++ 12 frees some temporaries twice when they stand in
// the same expression as co_await.
#define await(...)                                                                                                     \
    do {                                                                                                               \
        ::platform::Done awaitedDone_ = ::platform::awaited(__VA_ARGS__);                                              \
        co_await ::platform::Story::promise_type::Awaited{awaitedDone_, __FILE__, __LINE__};                           \
    } while (false)
