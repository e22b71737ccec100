/*
 * Keeps the deferred callbacks and the sorted timers, and runs them as separate turns. A pass
 * handles worker results first, then deferred callbacks, then timers, so a callback deferred by a
 * worker result still runs in the same pass. Timers follow Clock, whereas the time budgets use the
 * real steady clock and keep working while Clock is held.
 */
#include "platform/base/Loop.h"

#include "platform/base/Clock.h"
#include "platform/base/Error.h"
#include "platform/base/workers.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <vector>

namespace platform {

namespace {
constexpr auto postedBudget = std::chrono::milliseconds(6); // Per pass; the rest waits for the next one.

std::vector<Callback<>>& due() {
    static std::vector<Callback<>> calls;
    return calls;
}
std::vector<Ref<Timer>>& timers() { // Sorted by due time, then by start order.
    static std::vector<Ref<Timer>> running;
    return running;
}
} // namespace

void later(Callback<> call) { due().push_back(std::move(call)); }

namespace {
// Negative values and NaN fail the comparison and give 0. The cap of 1e10 seconds makes 1e13
// milliseconds, which fits the integer.
int64_t inMilliseconds(double seconds) { // Clamps infinity.
    constexpr double longest = 1e10;
    return seconds > 0 ? std::llround(std::min(seconds, longest) * 1000) : 0;
}
} // namespace

Timer::Timer(double seconds, bool repeats, Callback<> call)
    : call_(std::move(call)),
      interval_(inMilliseconds(seconds)),
      due_(Clock::milliseconds() + interval_),
      repeats_(repeats) {}

void Timer::cancel() {
    // The flag stops a timer that runTimers has already moved to its expired list, where the erase
    // below can't reach it.
    cancelled_ = true;
    std::erase_if(timers(), [this](auto& timer) { return timer.get() == this; });
}

Ref<Timer> Loop::start(Ref<Timer> timer) {
    // upper_bound places the timer after those due at the same time, which keeps the start order.
    auto after = std::upper_bound(timers().begin(), timers().end(), timer->due_,
                                  [](int64_t time, auto& other) { return time < other->due_; });
    timers().insert(after, timer);
    return timer;
}

Ref<Timer> after(double seconds, Callback<> call) { return Loop::start(make<Timer>(seconds, false, std::move(call))); }
Ref<Timer> every(double seconds, Callback<> call) { return Loop::start(make<Timer>(seconds, true, std::move(call))); }

Signal<>& Loop::frame() {
    static Signal<> frame;
    return frame;
}

void Loop::runTimers() {
    const int64_t now = Clock::milliseconds();
    {
        const Turn turn; // Delays destructors until the list is consistent again.
        std::erase_if(timers(), [](auto& timer) { return !timer->call_.ownerAlive(); });
    }
    // Expired timers leave the list before any callback runs, so callbacks can start and cancel
    // timers freely. A timer they start waits for the next pass, even with no delay.
    std::vector<Ref<Timer>> expired;
    while (!timers().empty() && timers().front()->due_ <= now) {
        expired.push_back(timers().front());
        timers().erase(timers().begin());
    }
    for (auto& timer : expired) {
        // An earlier callback in this loop may have cancelled the timer or ended its owner.
        if (timer->cancelled_ || !timer->call_.ownerAlive()) continue;
        if (timer->repeats_) {
            // With an interval of 100, a timer due at 1000 but run at 1350 is next due at 1351,
            // not 1100. It is rescheduled before its callback, so the callback can cancel it and
            // an exception doesn't stop it.
            timer->due_ = std::max(timer->due_ + timer->interval_, now + 1); // Missed firings are skipped.
            start(timer);
        }
        runTurn([&] { timer->call_(); });
    }
}

void Loop::runDue() {
    runPosted(std::chrono::steady_clock::now() + postedBudget);
    // The exchange empties the list first, so callbacks deferred from here on wait for the next
    // pass.
    for (auto& call : std::exchange(due(), {})) {
        runTurn([&] { call(); });
        // Releases the bound values before the next callback runs.
        call = {};
    }
    runTimers();
}

void Loop::idle(double milliseconds) {
    using namespace std::chrono;
    const auto end =
        steady_clock::now() + duration_cast<steady_clock::duration>(duration<double, std::milli>(milliseconds));
    while (steady_clock::now() < end) {
        waitForPosted(end);
        runPosted(end);
    }
}

void Loop::runFrame() {
    Turn turn;
    frame().dispatchInTurns();
}

} // namespace platform
