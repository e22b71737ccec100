#pragma once
#include "app/interfaces/IThirdPartyTracker.h"
#include "engine/engineNamespace.h"

namespace engine {

// Reduces what is tracked to what the analytics service takes: an event's category, action and label, and the name of a
// screen. This device has no such service, so the log gets them.
class GoogleAnalyticsTracker : public IThirdPartyTracker {
public:
    void track(const ValueMap& fields) override;
    void trackPageView(const std::string& island, const std::string& scene) override;
};

} // namespace engine
