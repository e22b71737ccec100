#pragma once
#include "platform/base/Object.h"

#include <vector>

namespace platform {

// The live objects by class, most first: what a leak looks like.
struct ClassCount {
    const Class* of;
    int live;
};
std::vector<ClassCount> census();

} // namespace platform
