/*
 * Registers the QV tracking manager under the general tracking interface.
 */
#include "app/steps/steps.h"

#include "game/proxy/QVTrackingManager.h"

namespace app {

Story QVCreateTracker::build() {
    shellApi->addManager<ITrackingManager>(make<QVTrackingManager>());
    co_return built();
}

} // namespace app
