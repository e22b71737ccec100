#pragma once
#include "platform/data/Value.h"

namespace app {

// Takes note of what players do, for those who make the game.
class IThirdPartyTracker : public platform::Object {
public:
    virtual void track(const platform::ValueMap& fields) = 0; // of an event: "event", "cluster", "choice" and others
    virtual void trackPageView(const std::string& island, const std::string& scene) = 0;
};

} // namespace app
