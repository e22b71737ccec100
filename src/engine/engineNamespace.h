#pragma once

namespace platform {}
namespace vessa {}
namespace app {} // namespace app

// Engine code uses the names of the lower layers unqualified.
namespace engine {
using namespace platform;
using namespace vessa;
using namespace app;
} // namespace engine
