#pragma once
#include <fmt/core.h>
#include <string_view>

namespace platform {

// Lines for developers: to the log, never to the player.
void traceText(std::string_view line);

template <class... A> void trace(fmt::format_string<A...> format, A&&... values) {
    traceText(fmt::vformat(format, fmt::make_format_args(values...)));
}

// Who else reads the lines (a log file, the console, a test). Gives the reader before.
using TraceReader = void (*)(std::string_view line);
TraceReader readTraces(TraceReader);

} // namespace platform
