#include "platform/base/trace.h"

#include <cstdio>
#include <utility>

namespace platform {

namespace {
TraceReader reader = nullptr;
}

void traceText(std::string_view line) {
    std::fwrite(line.data(), 1, line.size(), stderr);
    std::fputc('\n', stderr);
    if (reader) reader(line);
}

TraceReader readTraces(TraceReader next) { return std::exchange(reader, next); }

} // namespace platform
