#pragma once
// The thread pool. Jobs may touch plain data only, never an Object.

#include "platform/base/Callback.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>

namespace platform {

// Queues a task for the game thread, from any thread. It runs in a turn of its own.
void post(std::function<void()> task);
void inBackground(std::function<void()> work);

// Makes all jobs run at once on the calling thread, and each pass of the loop deliver all results. Loads then
// arrive in the same order and the same frame in every run.
void setDeterministicJobs(bool deterministic);

// The event loop calls these to run the posted tasks, and to sleep until one arrives.
void runPosted(std::chrono::steady_clock::time_point until);
void waitForPosted(std::chrono::steady_clock::time_point until);

// Runs jobs on the pool one at a time, in order. A queue must live as long as the program.
class SerialQueue {
public:
    void add(std::function<void()> work);
    void finish(); // Blocks until the queue is empty.

private:
    void run();
    std::mutex mutex_;
    std::condition_variable idle_;
    std::deque<std::function<void()>> waiting_;
    bool running_ = false;
};

// A parallel for: runs part(0) … part(count - 1) on all cores and returns when all have finished.
void inParallel(int count, const std::function<void(int)>& part);
int coreCount();

void runCatching(const std::function<void()>& work); // Runs a job and logs an exception that escapes it.

extern std::atomic<int> pendingJobs; // The number of high-priority jobs whose callback has not run yet.

// The event loop waits briefly for the result of a high-priority job, so that chained loads don't take a frame each.
enum class Priority : bool { Low, High };

// Wraps a job so that `done` receives its result on the game thread. If the job throws, the result is T().
template <class T>
std::function<void()> withCallback(std::function<T()> work, Callback<T&> done, Priority priority = Priority::High) {
    const int pending = priority == Priority::High;
    pendingJobs += pending;
    auto callback = std::make_shared<Callback<T&>>(std::move(done)); // Only the game thread touches it.
    return [work = std::move(work), callback = std::move(callback), pending]() mutable {
        auto result = std::make_shared<T>();
        runCatching([&] { *result = work(); });
        post([callback = std::move(callback), result = std::move(result), pending] {
            pendingJobs -= pending;
            (*callback)(*result);
        });
    };
}
template <class T> void inBackground(std::function<T()> work, Callback<T&> done) {
    inBackground(withCallback(std::move(work), std::move(done)));
}

} // namespace platform
