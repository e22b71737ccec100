#pragma once
#include "engine/Manager.h"
#include "game/data/ads/AdData.h"
#include "platform/base/Callback.h"

namespace engine {
class Group;
}

namespace game {

// The interface for placing advertising campaigns in scenes. This build has no implementation: getManager<IAdManager>()
// returns null, and callers skip their advertising.
class IAdManager : public Manager {
public:
    virtual void prepSceneForAds(Group& scene) = 0;
    // Returns true if it takes over; it then calls `goOn` when the scene may continue.
    virtual bool checkAdScene(Group& scene, Callback<> goOn) = 0;
    virtual std::string convertSceneType(const std::string& type) = 0;
    virtual Ref<AdData> getAdData(const std::string& campaignType, bool offMain, bool flag = false,
                                  const std::string& text = "") = 0;
    virtual void track(const std::string& campaign, const std::string& event, const std::string& choice = "",
                       const std::string& subChoice = "", const std::string& numValLabel = "", double numVal = notGiven,
                       const std::string& count = "") = 0;
    virtual std::string mainStreetType() const = 0;
    virtual void sendTrackingPixels(const std::string& address) = 0;
};

} // namespace game
