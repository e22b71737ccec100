#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

namespace game {

// Reports the start and completion of an island's learning activities as statements to the data store. "island.xml"
// says which event or learning game starts and completes each activity. An event fires once; a popup every time.
class QVActivityManager : public Manager {
public:
    using ActivityIds = std::vector<std::string>;

    void construct() override;

    void cleanManager();
    void addStartActivity(const std::string& id, const std::string& event) { started_[event].push_back(id); }
    void addEndActivity(const std::string& id, const std::string& event) { ended_[event].push_back(id); }
    void addPopupActivity(const std::string& id, const std::string& popupId) { popups_[popupId].push_back(id); }
    const ActivityIds& getStartActivityId(std::string_view event) const { return started_[event]; }
    const ActivityIds& getEndActivityId(std::string_view event) const { return ended_[event]; }
    const ActivityIds& getPopupActivityId(std::string_view popupId) const { return popups_[popupId]; }

    // Reports that a learning game has begun or, with results, that it has ended.
    void sendPopup(const std::string& popupId, const std::optional<ValueMap>& results = {});
    void sendStar(const std::string& star); // Takes "gold_star" or "silver_star".

private:
    void listenToEvents();
    void handleEventTriggered(const std::string& event);
    void sendRequest(const std::string& id, const std::string& verb, const ValueMap& results = {},
                     std::string_view popupId = "");

    Map<ActivityIds> started_, ended_; // By event.
    Map<ActivityIds> popups_;          // By lesson.
};

} // namespace game
