#pragma once

namespace platform {}

// Loader code uses the names of the platform layer unqualified.
namespace fetchwell {
using namespace platform;
}
