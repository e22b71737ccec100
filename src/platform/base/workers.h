#pragma once
// Work beside the game thread. It touches plain data only, never an Object.

#include "platform/base/Callback.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>

namespace platform {

void post(std::function<void()> deed); // from any thread: runs on the game thread, in a turn of its own
void inBackground(std::function<void()> work);

// The loop's side of `post`: it runs what has come, and waits for more.
void runPosted(std::chrono::steady_clock::time_point until);
void waitForPosted(std::chrono::steady_clock::time_point until);

// Work beside the game thread, one piece after the other. Lives as long as the program.
class Lane {
public:
    void add(std::function<void()> work);
    void finish(); // waits until all is done

private:
    void run();
    std::mutex mutex_;
    std::condition_variable idle_;
    std::deque<std::function<void()>> waiting_;
    bool running_ = false;
};

// Runs part(0) … part(count - 1) over the cores and returns when all are done.
void inParallel(int count, const std::function<void(int)>& part);
int coreCount();

void guarded(const std::function<void()>& work); // an error in it is traced

extern std::atomic<int> soonAnswered; // questions that are being worked on: the loop waits a moment for them

// Work whose result goes to `done` on the game thread; after an error that is a value made by default.
enum class Haste : bool { No, Yes };
template <class T>
std::function<void()> answered(std::function<T()> work, Callback<T&> done, Haste haste = Haste::Yes) {
    const int one = haste == Haste::Yes;
    soonAnswered += one;
    auto answer = std::make_shared<Callback<T&>>(std::move(done)); // touched by the game thread alone
    return [work = std::move(work), answer = std::move(answer), one]() mutable {
        auto made = std::make_shared<T>();
        guarded([&] { *made = work(); });
        post([answer = std::move(answer), made = std::move(made), one] {
            soonAnswered -= one;
            (*answer)(*made);
        });
    };
}
template <class T> void inBackground(std::function<T()> work, Callback<T&> done) {
    inBackground(answered(std::move(work), std::move(done)));
}

} // namespace platform
