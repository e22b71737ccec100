#pragma once
#include "engine/Manager.h"
#include "game/data/ads/AdData.h"

namespace engine {
class Group;
}

namespace game {

// Who places campaigns in scenes. This build has none: getManager<IAdManager>() gives nothing, and callers go on
// without.
class IAdManager : public Manager {
public:
    virtual void prepSceneForAds(Group& scene) = 0;
    virtual bool checkAdScene(Group& scene, Callback<> goOn) = 0; // true: it will call that once the scene may go on
    virtual std::string convertSceneType(const std::string& type) = 0;
    virtual Ref<AdData> getAdData(const std::string& campaignType, bool offMain) = 0;
    virtual void track(const std::string& campaign, const std::string& event, const std::string& choice = "") = 0;
    virtual std::string mainStreetType() const = 0;
    virtual void sendTrackingPixels(const std::string& address) = 0;
};

} // namespace game
