#pragma once
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

#include <string>
#include <vector>

// The lines that are traced while it lives.
class Traces {
public:
    Traces() {
        platform::Loop::runDue(); // what comes late belongs to others
        lines_.clear();
        before_ = platform::readTraces(&read);
    }
    ~Traces() { platform::readTraces(before_); }
    size_t count() const { return lines_.size(); }
    const std::string& last() const { return lines_.back(); }

private:
    static void read(std::string_view line) { lines_.emplace_back(line); }
    static inline std::vector<std::string> lines_;
    platform::TraceReader before_;
};
