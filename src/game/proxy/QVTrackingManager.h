#pragma once
#include "app/interfaces/IThirdPartyTracker.h"
#include "game/proxy/ITrackingManager.h"

namespace game {

// Packs each event into a map of texts for the platform's tracker. It does nothing on a platform without one.
class QVTrackingManager : public ITrackingManager {
public:
    void construct() override;
    void track(const std::string& event, const Fields& fields) override;
    void trackPageView(const std::string& island, const std::string& scene) override;

private:
    Ref<IThirdPartyTracker> tracker_;
};

} // namespace game
