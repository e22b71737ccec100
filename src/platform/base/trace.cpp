/*
 * Writes log lines to stderr and to an optional sink, and passes warnings and other reported
 * problems to a second sink as well. A warning is first checked against the messages already
 * logged, then gets the current prefix and goes on as a reported problem.
 */
#include "platform/base/trace.h"

#include <cstdio>
#include <mutex>
#include <string>
#include <unordered_set>
#include <utility>

namespace platform {

namespace {
LogSink logSink = nullptr, problemSink = nullptr;

struct WarningLog {
    std::mutex mutex;
    std::string prefix = "warning: ";
    std::unordered_set<std::string> logged;
};
WarningLog& warningLog() {
    static auto* log = new WarningLog; // Leaked, because static destructors may still warn.
    return *log;
}
} // namespace

void traceText(std::string_view line) {
    std::fwrite(line.data(), 1, line.size(), stderr);
    std::fputc('\n', stderr);
    if (logSink) logSink(line);
}

void reportProblem(std::string_view line) {
    traceText(line);
    if (problemSink) problemSink(line);
}

void warningText(std::string_view message) {
    WarningLog& log = warningLog();
    std::unique_lock lock(log.mutex);
    // The set holds messages without their prefix, so the same text counts as new only after
    // setWarningContext() clears it.
    if (!log.logged.emplace(message).second) return;
    const std::string line = log.prefix + std::string(message);
    // Unlocked before reporting, because a sink that itself warns would otherwise lock this mutex
    // twice on one thread.
    lock.unlock();
    reportProblem(line);
}

void setWarningContext(std::string_view name) {
    WarningLog& log = warningLog();
    const std::lock_guard lock(log.mutex);
    log.prefix = name.empty() ? "warning: " : fmt::format("warning: {}: ", name);
    log.logged.clear();
}

LogSink setLogSink(LogSink sink) { return std::exchange(logSink, sink); }
LogSink setProblemSink(LogSink sink) { return std::exchange(problemSink, sink); }

} // namespace platform
