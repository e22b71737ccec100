#pragma once
// The developers' log, which players never see.
//
//     trace("Loaded {} in {} ms", path, time);       // For information.
//     warning("no clip \"{}\" in {}", name, file);   // Logs: warning: First: no clip "flagg" in near.swf

#include <fmt/core.h>
#include <string_view>

namespace platform {

void traceText(std::string_view line);
void warningText(std::string_view message);

// Logs a line of information.
template <class... A> void trace(fmt::format_string<A...> format, A&&... values) {
    traceText(fmt::vformat(format, fmt::make_format_args(values...)));
}

// Reports a fault in content or scene code that the game can tolerate, such as a missing clip, label, sound or text.
// Each distinct message is logged once per scene, with the scene's name. A warning fails a test script.
template <class... A> void warning(fmt::format_string<A...> format, A&&... values) {
    warningText(fmt::vformat(format, fmt::make_format_args(values...)));
}

// Names the scene to which warnings are attributed from now on, and forgets which ones were already logged.
void setWarningContext(std::string_view name);

// Sets the log sink, which receives every line that goes to stderr, and returns the previous one.
using LogSink = void (*)(std::string_view line);
LogSink setLogSink(LogSink sink);

// Sets a second sink that receives only warnings and uncaught exceptions, and returns the previous one.
LogSink setProblemSink(LogSink sink);
// Logs a line and passes it to the problem sink.
void reportProblem(std::string_view line);

} // namespace platform
