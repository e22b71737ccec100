#pragma once
#include "platform/base/Object.h"

#include <vector>

namespace platform {

// The number of live instances of one class.
struct ClassCount {
    const Class* of;
    int live;
};
// Returns the live objects by class, most numerous first. Two censuses that differ reveal a leak.
[[nodiscard]] std::vector<ClassCount> census();

} // namespace platform
