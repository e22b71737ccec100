/*
 * Collects log lines in a static list that all objects of the class share, so one may live at a
 * time, and gives the earlier sink back at the end.
 */
#pragma once
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

#include <algorithm>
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
    size_t count(std::string_view part) const {
        return std::ranges::count_if(lines_, [part](const std::string& line) { return line.find(part) != line.npos; });
    }
    // Needs at least one line: back() of an empty list is undefined, so check count() first.
    const std::string& last() const { return lines_.back(); }

private:
    static void read(std::string_view line) { lines_.emplace_back(line); }
    static inline std::vector<std::string> lines_;
    platform::LogSink before_;
};
