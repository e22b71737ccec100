#pragma once

namespace platform {}

// The art compiler turns SVG sources into clip files. The game does not link it.
namespace art {
using namespace platform;
}
