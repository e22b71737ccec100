/*
 * Makes timestamps from Unix milliseconds and writes them as UTC text.
 */
#include "gov/ardwyn/expapi/Timestamp.h"

#include "platform/base/Clock.h"

#include <ctime>

namespace gov::expapi {

Ref<Timestamp> Timestamp::instanceFromDate(std::optional<int64_t> date) {
    auto timestamp = make<Timestamp>();
    timestamp->date = date.value_or(Clock::sinceEpoch());
    return timestamp;
}

std::string Timestamp::toString() {
    if (!date) date = Clock::sinceEpoch();
    // Whole seconds only: 1500 ms becomes 1 and gives "1970-01-01T00:00:01Z".
    const std::time_t seconds = *date / 1000;
    std::tm utc{};
    gmtime_r(&seconds, &utc);
    char text[32];
    // strftime returns the length written, which sets the string's size.
    return {text, std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%SZ", &utc)};
}

} // namespace gov::expapi
