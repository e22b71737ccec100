#pragma once

namespace platform {}
namespace vessa {}
namespace app {} // namespace app

// The frame reads without qualifiers of the layers below.
namespace engine {
using namespace platform;
using namespace vessa;
using namespace app;
} // namespace engine
