#pragma once
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

#include <string>
#include <vector>

// Captures the log while it exists.
class Traces {
public:
    Traces() {
        platform::Loop::runDue(); // Flushes what earlier tests left pending.
        lines_.clear();
        platform::setWarningContext("");
        before_ = platform::setLogSink(&read);
    }
    ~Traces() { platform::setLogSink(before_); }
    size_t count() const { return lines_.size(); }
    const std::string& last() const { return lines_.back(); }

private:
    static void read(std::string_view line) { lines_.emplace_back(line); }
    static inline std::vector<std::string> lines_;
    platform::LogSink before_;
};
