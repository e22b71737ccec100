/*
 * Runs jobs on a shared set of threads and carries results back to the thread that calls
 * runPosted(). Jobs wait in the pool's deque and results in `posted`, each guarded by its own
 * mutex. SerialQueue and inParallel() build on the same pool: the first keeps at most one runner
 * in it, the second hands out part numbers through an atomic counter. In deterministic mode, jobs
 * run directly on the calling thread instead.
 */
#include "platform/base/workers.h"

#include "platform/base/Error.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <sched.h>
#include <thread>

namespace platform {

namespace {

class Pool {
public:
    Pool() {
        constexpr int fewest = 3; // A long job, such as a save or a piece of music, must not hold up the others.
        // With 8 cores this starts 7 threads, as the calling thread can use the eighth; with 1 or
        // 2 cores it still starts 3.
        for (int i = 0; i < std::max(fewest, coreCount() - 1); ++i) threads_.emplace_back([this] { work(); });
    }
    // Workers leave as soon as they see `closing_`, so a running job is finished but jobs still in
    // the queue are dropped.
    ~Pool() {
        {
            std::lock_guard lock(mutex_);
            closing_ = true;
        }
        wake_.notify_all();
        for (auto& thread : threads_) thread.join();
    }
    void add(std::function<void()> job, bool urgent) {
        {
            std::lock_guard lock(mutex_);
            if (urgent) jobs_.push_front(std::move(job));
            else jobs_.push_back(std::move(job));
        }
        wake_.notify_one();
    }

private:
    void work() {
        for (;;) {
            std::function<void()> job;
            {
                std::unique_lock lock(mutex_);
                wake_.wait(lock, [this] { return closing_ || !jobs_.empty(); });
                if (closing_) return;
                job = std::move(jobs_.front());
                jobs_.pop_front();
            }
            runCatching(job);
        }
    }

    std::mutex mutex_;
    std::condition_variable wake_;
    std::deque<std::function<void()>> jobs_;
    std::vector<std::thread> threads_;
    bool closing_ = false;
};

Pool& pool() {
    // Created on first use, so a program that is deterministic from the start never creates these
    // threads.
    static Pool threads;
    return threads;
}

bool deterministicJobs = false;
std::mutex postedMutex;
std::condition_variable somethingPosted;
std::deque<std::function<void()>> posted;

} // namespace

int coreCount() {
    static const int count = [] {
        cpu_set_t allowed; // The process may be confined to some of the machine's cores.
        const bool known = sched_getaffinity(0, sizeof allowed, &allowed) == 0;
        return std::max(1, known ? CPU_COUNT(&allowed) : static_cast<int>(std::thread::hardware_concurrency()));
    }();
    return count;
}

void post(std::function<void()> task) {
    {
        std::lock_guard lock(postedMutex);
        posted.push_back(std::move(task));
    }
    somethingPosted.notify_one();
}

std::atomic<int> pendingJobs = 0;

// One result often starts the next job, so a list of small files would take a frame each. The loop therefore waits
// briefly for the next result.
void runPosted(std::chrono::steady_clock::time_point until) {
    constexpr auto grace = std::chrono::microseconds(500);
    // The deadline is tested after a task has run, so a waiting task gets its turn even if `until`
    // has passed. Deterministic mode ignores the deadline and stops only at an empty queue.
    do {
        std::function<void()> task;
        {
            std::unique_lock lock(postedMutex);
            if (pendingJobs && !deterministicJobs)
                somethingPosted.wait_for(lock, grace, [] { return !posted.empty(); });
            if (posted.empty()) return;
            task = std::move(posted.front());
            posted.pop_front();
        }
        runTurn(task);
    } while (deterministicJobs || std::chrono::steady_clock::now() < until);
}

void waitForPosted(std::chrono::steady_clock::time_point until) {
    std::unique_lock lock(postedMutex);
    somethingPosted.wait_until(lock, until, [] { return !posted.empty(); });
}

void setDeterministicJobs(bool deterministic) { deterministicJobs = deterministic; }

void inBackground(std::function<void()> work) {
    if (deterministicJobs) runCatching(work);
    else pool().add(std::move(work), false);
}

void SerialQueue::add(std::function<void()> work) {
    {
        std::lock_guard lock(mutex_);
        waiting_.push_back(std::move(work));
        // The active runner will take this job too, since run() finds `waiting_` empty and clears
        // `running_` under one lock.
        if (running_) return;
        running_ = true;
    }
    // Called after unlocking, because in deterministic mode run() executes right here and locks
    // the same mutex.
    inBackground([this] { run(); });
}

void SerialQueue::run() {
    std::unique_lock lock(mutex_);
    while (!waiting_.empty()) {
        const auto work = std::move(waiting_.front());
        waiting_.pop_front();
        // Unlocked during the job, so that other threads, or the job itself, can add more work.
        lock.unlock();
        runCatching(work);
        lock.lock();
    }
    running_ = false;
    idle_.notify_all();
}

void SerialQueue::finish() {
    std::unique_lock lock(mutex_);
    // A job must not call this on its own queue: `running_` stays true until that job returns, so
    // the wait would never end.
    idle_.wait(lock, [this] { return !running_; });
}

void runCatching(const std::function<void()>& work) {
    try {
        work();
    } catch (const std::exception& error) {
        // The message is copied, because the exception is gone by the time the posted task runs.
        post([text = std::string(error.what())] { reportProblem("Error :: background job : " + text); });
    }
}

void inParallel(int count, const std::function<void(int)>& part) {
    if (count == 1 || deterministicJobs) {
        for (int i = 0; i < count; ++i) runCatching([&] { part(i); });
        return;
    }
    struct Shared {
        std::atomic<int> next = 0, done = 0;
        std::mutex mutex;
        std::condition_variable finished;
    };
    // Shared ownership, because a helper may start only after the caller has returned. It then
    // draws a number of at least `count` and leaves without touching `part`.
    auto shared = std::make_shared<Shared>();
    // `part` is used only while parts remain, and so only while the caller is waiting.
    auto help = [shared, count, &part] {
        for (int i; (i = shared->next++) < count;) {
            runCatching([&] { part(i); });
            if (++shared->done == count) {
                // Without this lock, the notification could fall between the caller's check of
                // `done` and its sleep, and be lost.
                std::lock_guard lock(shared->mutex);
                shared->finished.notify_all();
            }
        }
    };
    // With 4 cores and 10 parts, 3 helpers go to the front of the queue. The caller works as the
    // fourth, so all parts get done even if no pool thread is free.
    for (int i = 1; i < std::min(count, coreCount()); ++i) pool().add(help, true);
    help();
    std::unique_lock lock(shared->mutex);
    shared->finished.wait(lock, [&] { return shared->done == count; });
}

} // namespace platform
