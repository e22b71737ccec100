/*
 * Checks work done off the game thread and how its results come back. Background jobs deliver a
 * value to a method of an owner, parallel parts return when all have run, and a serial queue runs
 * its jobs one after another. Results arrive only while the test waits or runs the loop, so each
 * case has to do that before it looks at them.
 */
#include "platform/base/workers.h"

#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "support/wait.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <doctest/doctest.h>
#include <stdexcept>
#include <thread>
#include <vector>

using namespace platform;

namespace {
struct Waiter : Object {
    std::vector<int> got;
    std::thread::id on;
    void take(int& value) {
        got.push_back(value);
        on = std::this_thread::get_id();
    }
};

std::string traced;
} // namespace

TEST_CASE("a background job calls back on the game thread, even if it throws") {
    auto waiter = make<Waiter>(), gone = make<Waiter>();
    auto before = setLogSink([](std::string_view line) { traced += line; });
    inBackground<int>([] { return 42; }, {gone.get(), &Waiter::take});
    // The owner is dropped with its job still under way, so the result has nobody to go to and
    // must be discarded.
    gone = nullptr;
    inBackground<int>([] { return 42; }, {waiter.get(), &Waiter::take});
    REQUIRE(waitUntil([&] { return waiter->got.size() == 1; }));
    // A job that throws still calls back, with 0 as its value, and the text of its error goes to
    // the log.
    inBackground<int>([]() -> int { throw std::runtime_error("no paper"); }, {waiter.get(), &Waiter::take});
    REQUIRE(waitUntil([&] { return waiter->got.size() == 2; }));
    setLogSink(before);
    CHECK(waiter->got == std::vector{42, 0});
    CHECK(waiter->on == std::this_thread::get_id());
    CHECK(traced.find("no paper") != std::string::npos);
}

TEST_CASE("parallel work runs each part once and comes back, also when a part fails") {
    for (int count : {0, 1, 1000}) {
        std::vector<std::atomic<int>> runs(static_cast<size_t>(count));
        inParallel(count, [&](int part) {
            // Counted before the throw, so failing parts count too. With 1000 parts, ten of them
            // fail: 7, 107 and so on up to 907.
            ++runs[static_cast<size_t>(part)];
            if (part % 100 == 7) throw std::runtime_error("a broken part");
        });
        CHECK(std::all_of(runs.begin(), runs.end(), [](auto& n) { return n == 1; }));
    }
    Loop::pass();
}

namespace {
struct Chain : Object {
    int left = 100;
    // Each result starts the next job, until the hundredth brings left to 0.
    void next(int&) {
        if (--left > 0) start();
    }
    void start() {
        inBackground<int>([] { return 1; }, {this, &Chain::next});
    }
};
} // namespace

TEST_CASE("chained jobs don't take a frame each") {
    auto chain = make<Chain>();
    chain->start();
    int most = 0; // in one frame
    // The difference in left before and after one idle() is the number of results taken in that
    // frame. The loop ends when left is 0.
    for (int before; (before = chain->left); most = std::max(most, before - chain->left)) Loop::idle(50);
    CHECK(most > 1);
}

TEST_CASE("a flood of job results leaves time for frames, and none is lost") {
    static int taken;
    taken = 0;
    for (int i = 0; i < 40; ++i) {
        // Forty callbacks of at least 1 ms each need 40 ms or more, so a runDue() that limits its
        // time has to leave some for the next call.
        post([] {
            ++taken;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        });
    }
    Loop::runDue();
    CHECK(taken > 0);
    CHECK(taken < 40);
    while (taken < 40) Loop::runDue();
}

TEST_CASE("deterministic jobs run at once, on the calling thread") {
    std::thread::id on;
    setDeterministicJobs(true);
    // The job has ended when this returns, so the thread id can be read without waiting.
    inBackground([&] { on = std::this_thread::get_id(); });
    setDeterministicJobs(false);
    CHECK(on == std::this_thread::get_id());
}

TEST_CASE("a serial queue keeps the order of its jobs, also after an error") {
    static SerialQueue lane;
    std::vector<int> done;
    for (int i = 0; i < 200; ++i) {
        lane.add([&done, i] {
            if (i == 0) std::this_thread::sleep_for(std::chrono::milliseconds(5)); // The others must not overtake it.
            done.push_back(i);
            if (i == 7) throw std::runtime_error("seven");
        });
    }
    // The jobs write to a local vector without a lock. That works because they run one at a time,
    // and because nothing reads or destroys the vector before this call returns.
    lane.finish();
    REQUIRE(done.size() == 200);
    CHECK(std::is_sorted(done.begin(), done.end()));
}
