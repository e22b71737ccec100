#pragma once
#include "platform/base/Object.h"

#include <cstdint>
#include <optional>
#include <string>

namespace gov::expapi {

using namespace platform;

// A moment, as a learning record states it.
class Timestamp : public Object {
public:
    static Ref<Timestamp> instanceFromDate(std::optional<int64_t> date = {}); // The default is now.

    // Returns the time in UTC, "2024-03-05T07:08:09Z". A timestamp without a date takes the current one and keeps it.
    std::string toString();

    std::optional<int64_t> date; // Unix time in milliseconds.
};

} // namespace gov::expapi
