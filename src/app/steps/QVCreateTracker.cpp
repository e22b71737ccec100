#include "app/steps/steps.h"
#include "platform/base/trace.h"

namespace app {

Story QVCreateTracker::build() {
    trace("QVCreateTracker :: no tracker is configured");
    co_return built();
}

} // namespace app
