#pragma once
#include <cstdint>

namespace platform {

// The effort of smoothing edges: how many places of a pixel are looked at. Low is one, its centre: no smoothing.
enum class Quality : uint8_t { Low, Medium, High, Best };

} // namespace platform
