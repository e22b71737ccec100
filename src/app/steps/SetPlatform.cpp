/*
 * Records in AppConfig whether the game runs on a mobile device and creates the matching platform
 * object for the later steps.
 */
#include "app/AppConfig.h"
#include "app/steps/steps.h"
#include "engine/device/NetworkMonitor.h"
#include "engine/device/Platform.h"

namespace app {

Story AndroidStepSetPlatform::build() {
    AppConfig::mobile = true;
    AppConfig::mobileOS = AppConfig::ANDROID;
    shellApi->platform = make<QVAndroidPlatform>();
    shellApi->networkMonitor = shellApi->platform->getInstance<INetworkMonitor>();
    // The monitor needs the host before it starts.
    shellApi->networkMonitor->init(AppConfig::assetHost);
    shellApi->networkMonitor->start();
    co_return built();
}

Story SetPlatform::build() {
    AppConfig::mobile = false;
    shellApi->platform = make<Platform>();
    co_return built();
}

} // namespace app
