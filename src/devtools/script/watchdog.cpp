#include "devtools/script/watchdog.h"

#include <chrono>
#include <csignal>
#include <execinfo.h>
#include <iterator>
#include <unistd.h>

namespace devtools {

namespace {
constexpr unsigned watchdogSeconds = 120; // Generous, for sanitizers on a busy machine.
std::string watchdogMessage;
std::chrono::steady_clock::time_point nextMeal;

void watchdogFired(int) {
    [[maybe_unused]] const auto written = write(STDERR_FILENO, watchdogMessage.data(), watchdogMessage.size());
    void* frames[32];
    backtrace_symbols_fd(frames, backtrace(frames, std::size(frames)), STDERR_FILENO);
    _exit(1);
}
} // namespace

void startWatchdog(const std::string& location) {
    stopWatchdog();
    watchdogMessage = location + ": FAILED: the game hangs inside one frame\n";
    std::signal(SIGALRM, watchdogFired);
    feedWatchdog();
}

void feedWatchdog() { // Setting an alarm costs more than reading the clock, and there are thousands of frames a second.
    const auto now = std::chrono::steady_clock::now();
    if (now < nextMeal) return;
    nextMeal = now + std::chrono::seconds(1);
    alarm(watchdogSeconds);
}

void stopWatchdog() {
    alarm(0);
    nextMeal = {};
}

} // namespace devtools
