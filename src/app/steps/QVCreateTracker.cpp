#include "app/steps/steps.h"
#include "platform/base/trace.h"

namespace app {

Story QVCreateTracker::build() {
    trace("QVCreateTracker :: nobody keeps statistics yet");
    co_return built();
}

} // namespace app
