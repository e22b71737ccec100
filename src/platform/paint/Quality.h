#pragma once
#include <cstdint>

namespace platform {

// The level of anti-aliasing: 1, 4, 8 or 16 samples per pixel. Low samples only the centre, which gives hard edges.
enum class Quality : uint8_t { Low, Medium, High, Best };

} // namespace platform
