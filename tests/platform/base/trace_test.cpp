/*
 * Checks that a warning reaches the problem sink with its scene in front. Each scene warns twice
 * with the same text and yields one line, and the trace() call adds none.
 */
#include "platform/base/trace.h"

#include <doctest/doctest.h>
#include <string>

using namespace platform;

TEST_CASE("a warning is a problem, named after its scene and reported once in each") {
    static std::string problems;
    problems.clear();
    const LogSink before = setProblemSink([](std::string_view line) { problems += std::string(line) + "\n"; });
    for (const char* scene : {"Market", "Zoo"}) {
        setWarningContext(scene);
        for (int i = 0; i < 2; ++i) warning("no clip {}", "flag");
    }
    trace("for information");
    setWarningContext("");
    setProblemSink(before);
    CHECK(problems == "warning: Market: no clip flag\nwarning: Zoo: no clip flag\n");
}
