#include "devtools/script/watchdog.h"

#include <csignal>
#include <execinfo.h>
#include <iterator>
#include <unistd.h>

namespace devtools {

namespace {
constexpr unsigned watchdogSeconds = 120; // Generous, for sanitizers on a busy machine.
std::string watchdogMessage;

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

void feedWatchdog() { alarm(watchdogSeconds); }
void stopWatchdog() { alarm(0); }

} // namespace devtools
