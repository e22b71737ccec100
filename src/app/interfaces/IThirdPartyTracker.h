#pragma once
#include "platform/data/Value.h"

namespace app {

// An analytics back end.
class IThirdPartyTracker : public platform::Object {
public:
    // Records an event with fields such as "event", "cluster" and "choice".
    virtual void track(const platform::ValueMap& fields) = 0;
    virtual void trackPageView(const std::string& island, const std::string& scene) = 0;
};

} // namespace app
