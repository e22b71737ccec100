/*
 * Writes each event and page view to the log, for example "/island/market/street" for the scene
 * "street" of the island "market".
 */
#include "engine/device/GoogleAnalyticsTracker.h"

#include "platform/base/trace.h"

namespace engine {

void GoogleAnalyticsTracker::track(const ValueMap& fields) {
    trace("Analytics :: event : {} : {} : {}", fields["cluster"].text(), fields["event"].text(),
          fields["choice"].text());
}

void GoogleAnalyticsTracker::trackPageView(const std::string& island, const std::string& scene) {
    trace("Analytics :: screen : /island/{}/{}", island, scene);
}

} // namespace engine
