#pragma once

namespace platform {}

// The core reads without qualifiers of the layer below.
namespace vessa {
using namespace platform;
}
