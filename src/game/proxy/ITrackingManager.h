#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/data/numbers.h"

#include <optional>
#include <string>

namespace game {

// The interface to analytics. Game code calls ShellApi::track() and trackPageView(), which fill in the context.
class ITrackingManager : public Manager {
public:
    struct Fields {
        std::string platform = {}, choice = {}, subchoice = {}, campaign = {};
        std::string cluster = {}, scene = {}; // The cluster is the island.
        std::string grade = {}, gender = {};
        std::optional<std::string> numValLabel = {}; // A number is reported only together with a label.
        double numVal = notGiven;
        std::string count = {};
    };

    virtual void track(const std::string& event, const Fields& fields) = 0;
    virtual void trackPageView(const std::string& island, const std::string& scene) = 0;
};

} // namespace game
