#pragma once
#include "app/interfaces/IThirdPartyTracker.h"
#include "engine/engineNamespace.h"

namespace engine {

// Maps tracked events to the analytics service's format: category, action and label, or a screen name. The service is
// not available on this platform, so they are logged.
class GoogleAnalyticsTracker : public IThirdPartyTracker {
public:
    void track(const ValueMap& fields) override;
    void trackPageView(const std::string& island, const std::string& scene) override;
};

} // namespace engine
