#pragma once

namespace platform {}
namespace vessa {}

// The frame reads without qualifiers of the layers below.
namespace engine {
using namespace platform;
using namespace vessa;
} // namespace engine
